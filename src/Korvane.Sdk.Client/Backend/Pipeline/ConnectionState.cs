/*
 * Lists the connection's states, with Disconnected as the default value.
 */
namespace Korvane.Sdk.ModelFramework;

public enum ConnectionState
{
    Disconnected = 0,
    Connecting = 1,
    Connected = 2,
    Reconnecting = 3,
}
