/*
 * Dispatch writes each entry to the console and then, if LogManager has a UDP endpoint, sends it
 * there as one datagram with a log4j XML event. BuildDatagram puts the event together, and
 * AppendEscaped makes the logger name and message fit for XML. All instances share one socket.
 */
namespace Korvane.Sdk.Logging;

using System.Net.Sockets;
using System.Text;
using Korvane.Sdk.Math;

/// <summary>Writes to the console and, when one is set, to a log viewer on the network.</summary>
public sealed class ClientLog(string name) : LogBase(name)
{
    private static readonly UdpClient s_udpSender = new();
    /// <summary>
    /// Does not throw on broken text: a lone surrogate is sent as a replacement character.
    /// </summary>
    private static readonly UTF8Encoding s_encoding = new(encoderShouldEmitUTF8Identifier: false);

    protected override void Dispatch(LogLevel level, string message)
    {
        WriteToConsole(level, message);
        if (LogManager.UdpEndpoint is not { } endpoint)
            return;

        var datagram = BuildDatagram(level, message);
        // An entry too large for one datagram also raises a SocketException, and then appears only
        // on the console.
        try
        {
            s_udpSender.Send(datagram, endpoint);
        }
        catch (SocketException)
        {
            // The viewer is a convenience; the console already has the entry.
        }
    }

    private void WriteToConsole(LogLevel level, string message)
    {
        // Trace, Debug and Info share one severity, so the first two name their level in the text.
        // Warnings and errors are written without the logger name.
        switch (level)
        {
            case LogLevel.Trace or LogLevel.Debug:
                LogManager.ConsoleWriter(ConsoleSeverity.Information, $"[{level}] {LogName}\n{message}");
                break;
            case LogLevel.Info:
                LogManager.ConsoleWriter(ConsoleSeverity.Information, $"{LogName}\n{message}");
                break;
            case LogLevel.Warn:
                LogManager.ConsoleWriter(ConsoleSeverity.Warning, message);
                break;
            case LogLevel.Error or LogLevel.Fatal:
                LogManager.ConsoleWriter(ConsoleSeverity.Error, message);
                break;
        }
    }

    private byte[] BuildDatagram(LogLevel level, string message)
    {
        var text = new StringBuilder("<log4j:event logger=\"");
        AppendEscaped(text, LogName, inAttribute: true);
        text.Append("\" timestamp=\"").Append(DateTime.UtcNow.ToUnixTimeMilliseconds())
            .Append("\" level=\"").Append(level)
            .Append("\" thread=\"").Append(Environment.CurrentManagedThreadId)
            .Append("\"><log4j:message>");
        // Line ends become a single \n first, since AppendEscaped turns each \n into
        // Environment.NewLine. The pair must be replaced before the lone \r: otherwise "a\r\nb"
        // would get two line breaks.
        AppendEscaped(text, message.Replace("\r\n", "\n").Replace('\r', '\n'), inAttribute: false);
        text.Append("</log4j:message></log4j:event>").Append(Environment.NewLine);
        return s_encoding.GetBytes(text.ToString());
    }

    private static void AppendEscaped(StringBuilder text, string value, bool inAttribute)
    {
        foreach (var character in value)
        {
            _ = character switch
            {
                '&' => text.Append("&amp;"),
                '<' => text.Append("&lt;"),
                '>' => text.Append("&gt;"),
                '"' when inAttribute => text.Append("&quot;"),
                '\n' => text.Append(Environment.NewLine),
                < ' ' and not '\t' => text.Append('\uFFFD'), // XML has no way to write these.
                _ => text.Append(character),
            };
        }
    }
}
