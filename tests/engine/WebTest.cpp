#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Text.h"
#include "engine/outside/Web.h"
#include "support/OneAnswer.h"

namespace engine {
namespace {

WebPage WaitFor(Web& web, const Answer<WebPage>& answer) {
  while (!answer.Came()) {
    std::this_thread::yield();
    web.Deliver();
  }
  return *answer;
}

}  // namespace

TEST(Web, HasNoNetworkUnlessAskedTo) {
  Web web;
  const Answer<WebPage> page = web.Get("https://example.org/");
  EXPECT_FALSE(page.Came());
  web.Deliver();
  EXPECT_TRUE(page->networkError);
  EXPECT_FALSE(*page);
}

TEST(Web, ScriptsAnswerInOrderAndNeverInsideTheCall) {
  Web web;
  web.AnswerWith([](const WebRequest& request) {
    return WebPage{.status = request.post ? 500 : 200, .body = request.address};
  });
  std::string order;
  web.Get("a").Then([&](const WebPage& page) {
    order += page.body;
    web.Get("c").Then([&](const WebPage& next) { order += next.body; });
  });
  web.Post("b", {{"json", "{}"}}).Then([&](const WebPage& page) { order += page ? "?" : page.body; });
  EXPECT_EQ(order, "");
  web.Deliver();
  EXPECT_EQ(order, "ab");
  web.Deliver();
  EXPECT_EQ(order, "abc");
  EXPECT_EQ(web.Asked()[1].form[0].second, "{}");
}

TEST(Web, SpeaksToARealServer) {
  Web web;
  web.UseNetwork();

  OneAnswer date("HTTP/1.1 204 Fine\r\nDate: Thu, 24 Dec 2026 18:30:05 GMT\r\n\r\n");
  const WebPage page = WaitFor(web, web.Get(date.address, 20));
  EXPECT_EQ(page.status, 204) << page.error;
  EXPECT_EQ(page.Header("date"), "Thu, 24 Dec 2026 18:30:05 GMT");
  EXPECT_EQ(page.Date(), DateTime(2026, 12, 24, 18, 30, 5));

  OneAnswer log("HTTP/1.1 500 Sorry\r\nContent-Length: 2\r\n\r\nno");
  const WebPage refused =
      WaitFor(web, web.Post(log.address, {{"json", "{\"a b\":1}&"}, {"last", "end"}}, 20));
  EXPECT_EQ(refused.status, 500);
  EXPECT_FALSE(refused.networkError);
  EXPECT_EQ(refused.Date(), std::nullopt);
  EXPECT_TRUE(log.asked.ends_with("json=%7B%22a%20b%22%3A1%7D%26&last=end")) << log.asked;

  OneAnswer endless("HTTP/1.1 200 OK\r\n\r\n" + std::string(5000, 'x'));
  EXPECT_TRUE(
      WaitFor(web, web.Ask({.address = endless.address, .timeLimit = 20, .sizeLimit = 1000})).networkError);

  EXPECT_TRUE(WaitFor(web, web.Get("file:///etc/hostname")).networkError);
}

TEST(Web, ADateThatNoClockCanTellIsNone) {
  for (const char* date : {"soon", "Fri, 01 Jan 1960 00:00:00 GMT", "Fri, 31 Dec 10000 23:59:59 GMT",
                           "Fri, 31 Dec 2147483647 23:59:59 GMT"}) {
    const WebPage page{.headers = {{"Date", date}}};
    EXPECT_EQ(page.Date(), std::nullopt) << date;
  }
}

TEST(Web, QuittingDoesNotWaitForASilentServer) {
  OneAnswer silence("");
  Web web;
  web.UseNetwork();
  const Answer<WebPage> page = web.Get(silence.address, 3600);
  EXPECT_FALSE(page.Came());
}

}  // namespace engine
