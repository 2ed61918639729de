/*
 * Checks web requests without a network: Http.Carry is replaced by a function that plays the
 * server. An answer is completed only while a frame runs, so the tests must run frames before they
 * await it. Failures never throw at the caller but stand in the answer as a status and a message.
 */
using System.Net;

namespace Tervik.Engine.Tests;

public class HttpTests : FreshRun
{
    [Fact]
    public async Task A_form_reaches_its_server_and_the_answer_comes_with_the_next_frame()
    {
        Http.Carry = async (request, end) => new(HttpStatusCode.OK)
        {
            Content = new StringContent($"{request.Method} {request.RequestUri} {await request.Content!.ReadAsStringAsync(end)}"),
        };
        var answer = Http.Post("http://town/save", new FormUrlEncodedContent([new("mode", "SAVE"), new("name", "a b")]));
        Assert.False(answer.IsCompleted);
        Frames(1);
        Assert.Equal("POST http://town/save mode=SAVE&name=a+b", (await answer).Text);
    }

    [Theory]
    [InlineData("http://town/missing", 404, "404 Not Found")]
    [InlineData("http://town/unplugged", 0, "unplugged")]
    [InlineData("http://town/asleep", 0, "No answer in time")]
    [InlineData("http://town/endless", 0, null)]
    [InlineData("http://:no:address", 0, null)]
    public async Task What_goes_wrong_stands_in_the_answer(string url, int status, string? error)
    {
        Http.Carry = async (request, end) =>
        {
            // Never ends by itself; only the token, cancelled by the timeout of 0.05 seconds, gets
            // it out of here.
            if (request.RequestUri!.LocalPath == "/asleep")
                await Task.Delay(Timeout.Infinite, end);
            if (request.RequestUri.LocalPath == "/endless")
                return new() { Content = new ByteArrayContent(new byte[40 << 20]) };
            return request.RequestUri.LocalPath == "/missing" ? new(HttpStatusCode.NotFound) : throw new HttpRequestException("unplugged");
        };
        var answer = Http.Get(url, timeout: 0.05f);
        // Real time must pass for the timeout, and a frame must run to deliver the answer, so the
        // loop does both in turn.
        while (!answer.IsCompleted)
        {
            await Task.Delay(5);
            Frames(1);
        }
        var (code, _, message) = await answer;
        Assert.Equal((status, false), (code, (await answer).IsOk));
        Assert.Equal(error ?? message, message);
    }
}
