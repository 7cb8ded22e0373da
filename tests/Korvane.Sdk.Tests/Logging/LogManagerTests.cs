/*
 * Checks which log entries get built, what reaches the console and what reaches a UDP viewer. Each
 * test swaps in a console writer that records into a list, and Dispose puts the shared static
 * state back. Without that, one test's level or endpoint would leak into the next.
 */
namespace Korvane.Sdk.Tests.Logging;

using System.Net;
using System.Net.Sockets;
using System.Text;
using Korvane.Sdk.Logging;

// The level, the console and the viewer are the process's own, so one class holds all tests that change them.
public sealed class LogManagerTests : IDisposable
{
    private readonly List<(ConsoleSeverity Severity, string Text)> _console = [];
    /// <summary>
    /// Field initialisers run before the constructor body, so this holds the writer that was there
    /// before the swap.
    /// </summary>
    private readonly Action<ConsoleSeverity, string> _consoleBefore = LogManager.ConsoleWriter;

    public LogManagerTests() => LogManager.ConsoleWriter = (severity, text) => _console.Add((severity, text));

    public void Dispose()
    {
        LogManager.ConsoleWriter = _consoleBefore;
        LogManager.SetLogLevel(LogLevel.Warn);
        LogManager.SetUdpEndpoint(null);
    }

    [Fact]
    public void Only_live_levels_build_their_text()
    {
        var log = LogManager.GetLogger("Levels");
        // Dispose resets the level to Warn, and this test starts from it. The throwing delegate
        // proves that text below the level is never built.
        log.Info(() => throw new InvalidOperationException("built for nobody"));
        log.Build(LogLevel.Info).AppendLine(() => throw new InvalidOperationException("built for nobody"));
        log.Warn(() => "warned");

        LogManager.SetLogLevel(LogLevel.Trace);
        log.Trace(() => "traced");
        log.Info(() => "told");
        using (var entry = log.Build(LogLevel.Error))
        {
            entry.AppendLine(() => "one");
            entry.AppendLine(() => "two");
        }

        // Only entries of Information severity carry the logger name, and the two appended lines
        // arrive as one entry.
        Assert.Equal(
            [
                (ConsoleSeverity.Warning, "warned"),
                (ConsoleSeverity.Information, "[Trace] RemoteDevice.Levels\ntraced"),
                (ConsoleSeverity.Information, "RemoteDevice.Levels\ntold"),
                (ConsoleSeverity.Error, "one\ntwo\n"),
            ],
            _console);
        Assert.Same(log, LogManager.GetLogger("Levels"));
    }

    [Fact]
    public void The_network_viewer_gets_one_event_for_each_entry()
    {
        // Port 0 lets the system pick a free port, and the timeout turns a lost datagram into a
        // failure instead of a hang.
        using var viewer = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        viewer.Client.ReceiveTimeout = 5000;
        LogManager.SetUdpEndpoint($"127.0.0.1:{((IPEndPoint)viewer.Client.LocalEndPoint!).Port}");
        LogManager.GetLogger("\"Net\"").Error(() => "a < b & \"c\"\r\nnext\u0001");

        IPEndPoint? sender = null;
        var received = Encoding.UTF8.GetString(viewer.Receive(ref sender));
        // Quotes are escaped in the attribute but not in the message, and U+0001, which XML 1.0
        // forbids, becomes U+FFFD.
        Assert.Matches(
            "^<log4j:event logger=\"RemoteDevice.&quot;Net&quot;\" timestamp=\"\\d{13}\" level=\"Error\" thread=\"\\d+\">"
            + "<log4j:message>a &lt; b &amp; \"c\"\\r?\\nnext\uFFFD</log4j:message></log4j:event>\\r?\\n$",
            received);
    }

    [Theory]
    [InlineData("localhost")]
    [InlineData("localhost:no-port")]
    public void A_viewer_that_cannot_be_reached_is_left_out(string endpoint)
    {
        LogManager.SetUdpEndpoint(endpoint);

        Assert.Null(LogManager.UdpEndpoint);
        Assert.Equal([(ConsoleSeverity.Warning, "UDP logging not set")], _console);
    }
}
