namespace Vexo.Sdk;

using System.Text;

/// <summary>What was said on a broker of a small backend. It is stored like a shared model, though no game loads it.</summary>
public sealed class BrokerModel : SharedModel
{
    /// <summary>Nobody asks for more at once.</summary>
    private const int Capacity = 200;

    /// <summary>The number of the latest message.</summary>
    public long Sequence { get; set; }

    /// <summary>The latest ones, the oldest first.</summary>
    public List<Entry> Messages { get; set; } = [];

    /// <summary>Answers the message's number.</summary>
    public long Add(Guid senderId, byte[] payload)
    {
        Messages.Add(new Entry { Sequence = ++Sequence, SenderId = senderId, Message = Encoding.UTF8.GetString(payload) });
        if (Messages.Count > Capacity)
            Messages.RemoveAt(0);
        return Sequence;
    }

    /// <summary>The messages after one number, up to another.</summary>
    public List<Entry> Find(long after, long to) => Messages.FindAll(entry => entry.Sequence > after && entry.Sequence <= to);

    public sealed class Entry
    {
        public long Sequence { get; set; }

        public Guid SenderId { get; set; }

        /// <summary>Typed JSON.</summary>
        public string Message { get; set; } = "";

        public byte[] GetPayload() => Encoding.UTF8.GetBytes(Message);
    }
}
