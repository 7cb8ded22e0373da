/*
 * Checks how the cache for mission tiles fetches, remembers, retries and gives up, with a fake
 * server in place of the network. Get asks for a tile and then drives the world frame by frame
 * until the callback has added to _got, or the frames run out. The tests compare _got with the
 * requests that the server noted in Asked. What the server answers has to be set before Get is
 * called.
 */
namespace Ashmere.Client.Tests.Map;

using System.Net;
using Ashmere.Map.Data;

public sealed class MapDataCacheTests
{
    private readonly World _world = new();
    private readonly Server _server = new();
    private readonly Cache<string> _cache = new(new DefaultMissionTileDataProvider());
    private readonly SceneComponent _host;
    private readonly List<string?> _got = [];

    public MapDataCacheTests()
    {
        _world.Use<Downloads>().Handler = _server;
        _host = _world.ActiveScene.Add("Host").Add<Host>();
        // These limits set the counts below: with 2 retries, one call whose answers stay empty
        // makes 1 + 2 = 3 requests.
        Tunables.Set(("Map.PlayableLocations.Retries", 2), ("Map.PlayableLocations.IncreaseWaitPerRetryMilliseconds", 1000), ("Map.PlayableLocations.MaxWaitMilliseconds", 1500));
    }

    [Fact]
    public void A_file_is_fetched_once_from_the_tile_s_address()
    {
        // There is just one answer in the queue. A second request would fall back to Always, which
        // is 0 here and throws, so the second text can't come from the server.
        _server.Answers.Enqueue((HttpStatusCode.OK, "harbour"));
        Get(new MapTile(17, 70406, 38124));
        Get(new MapTile(17, 70406, 38124));
        Assert.Equal(["harbour", "harbour"], _got);
        Assert.EndsWith("/x1260/17/70406/38124.missions.fb", Assert.Single(_server.Asked));
    }

    [Theory]
    [InlineData(HttpStatusCode.NotFound, 1)] // there is none, and that is remembered
    [InlineData(HttpStatusCode.InternalServerError, 2)]
    [InlineData((HttpStatusCode)0, 4)] // no answer, twice each time
    public void Without_a_file_the_caller_gets_nothing_but_an_answer(HttpStatusCode status, int requests)
    {
        _server.Always = status;
        Get(default);
        Get(default);
        Assert.Equal([null, null], _got);
        Assert.Equal(requests, _server.Asked.Count);
    }

    [Fact]
    public void An_answer_without_content_is_asked_for_again_but_not_for_ever()
    {
        _server.Always = HttpStatusCode.OK;
        Get(default);
        Assert.Equal([null], _got);
        Assert.Equal(3, _server.Asked.Count);
    }

    [Fact]
    public void A_server_that_never_answers_is_given_up()
    {
        // If the cache didn't give up by itself, Get would run out of frames and _got would stay
        // empty instead of holding one null.
        _server.Always = Server.Silence;
        Get(default);
        Assert.Equal([null], _got);
    }

    private void Get(MapTile tile)
    {
        var before = _got.Count;
        _cache.Get(1, tile, data => data is { Length: > 0 } ? System.Text.Encoding.UTF8.GetString(data) : null, (_, _, value) => _got.Add(value), null, _host);
        // Up to 400 frames of 0.1 seconds let 40 seconds of game time pass, while the short sleep
        // gives background tasks real time to finish. Running out isn't an error here; the
        // caller's assertion on _got shows it.
        for (var i = 0; i < 400 && _got.Count == before; i++)
        {
            Thread.Sleep(1);
            _world.Frame(0.1f);
        }
    }

    private sealed class Host : SceneComponent;

    private sealed class Server : HttpMessageHandler
    {
        /// <summary>Takes the request and never answers.</summary>
        public const HttpStatusCode Silence = (HttpStatusCode)1;

        public Queue<(HttpStatusCode Status, string Text)> Answers { get; } = new();
        public HttpStatusCode Always { get; set; }
        public List<string> Asked { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancelled)
        {
            Asked.Add(request.RequestUri!.AbsoluteUri);
            (var status, var text) = Answers.TryDequeue(out var next) ? next : (Always, "");
            // The delay ends only through cancellation, which then leaves this method as an
            // exception.
            if (status == Silence)
                await Task.Delay(Timeout.Infinite, cancelled);
            // Status 0 stands for a failed connection, so it throws as a client without a route
            // would, instead of giving a response.
            return status == 0
                ? throw new HttpRequestException("no route")
                : new HttpResponseMessage(status) { Content = new StringContent(text) };
        }
    }
}
