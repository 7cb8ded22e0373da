/*
 * Tells inbox messages apart by a byte sent beside the serialized command, so the numbers must
 * stay stable.
 */
namespace Korvane.Sdk.ModelFramework;

public enum InboxMessageType : byte
{
    TrustedCommand = 1,
    SupportCommand = 2,
}
