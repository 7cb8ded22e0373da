namespace Korvane.Sdk.Logging;

using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

/// <summary>Hands out the named loggers and switches their level.</summary>
public static class LogManager
{
    private const string RootName = "RemoteDevice";

    // Classes get their logger at their first use, which may happen on any thread.
    private static readonly ConcurrentDictionary<string, ILog> s_loggers = [];

    /// <summary>Makes the sink of every logger created from now on.</summary>
    public static Func<string, ILog>? LogFactoryMethod = name => new ClientLog(name);

    /// <summary>Where console lines go. The client sets it to its own console.</summary>
    public static Action<ConsoleSeverity, string> ConsoleWriter = (_, text) => Console.Error.WriteLine(text);

    public static LogLevel CurrentLogLevel { get; private set; } = LogLevel.Warn;

    /// <summary>The log viewer on the network that gets every written entry, if there is one.</summary>
    public static IPEndPoint? UdpEndpoint { get; set; }

    public static ILog GetLogger(string name) => GetOrCreateLogger($"{RootName}.{name}");

    public static ILog GetLogger<T>() => GetLogger(typeof(T).FullName!);

    public static ILog GetOrCreateLogger(string fullyQualifiedName) =>
        s_loggers.TryGetValue(fullyQualifiedName, out var logger)
            ? logger
            : s_loggers.GetOrAdd(
                fullyQualifiedName, LogFactoryMethod ?? throw new InvalidOperationException("LogFactoryMethod not set"));

    public static void SetLogLevel(LogLevel logLevel)
    {
        if (logLevel == CurrentLogLevel)
            return;

        CurrentLogLevel = logLevel;
        foreach (var logger in s_loggers.Values)
            logger.SetLogLevel(logLevel);
    }

    /// <summary>Takes "host:port" and looks the host up at once; an empty text turns the viewer off.</summary>
    public static void SetUdpEndpoint(string? endpoint)
    {
        UdpEndpoint = null;
        if (string.IsNullOrEmpty(endpoint))
            return;

        try
        {
            var address = new Uri($"tcp://{endpoint}");
            UdpEndpoint = new IPEndPoint(Dns.GetHostAddresses(address.DnsSafeHost, AddressFamily.InterNetwork)[0], address.Port);
        }
        catch (Exception)
        {
            ConsoleWriter(ConsoleSeverity.Warning, "UDP logging not set");
        }
    }
}
