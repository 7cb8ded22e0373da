namespace Ashmere.Model.Content.Data;

using Ashmere.Model.Content.Data.Fb;
using Google.FlatBuffers;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Math;

/// <summary>
/// Reads bundles of game data: one into a root of its own, or several parts into one root. A row that appears in several
/// places becomes one object. A reader serves one load and one thread; after an error it is of no further use.
/// </summary>
public sealed class FlatBuffersDeserializer
{
    private const int MaxNesting = 20;

    private readonly List<Fb.DataBundle> _payloads = [];
    private readonly HashSet<string> _payloadIds = [];
    private readonly Dictionary<string, Dictionary<string, IGedItem>> _knownItems = [];
    private string _namespace = "";

    // The bundle that is being read, and what has been decoded of it by its position.
    private ByteBuffer _buffer = null!;
    private readonly Dictionary<int, string> _texts = [];
    private readonly Dictionary<int, BundledType> _types = [];
    private int _unreadBytes;
    private int _nesting;

    /// <summary>Whether warnings about the game data are logged as errors.</summary>
    public static bool WarningsAsErrors { get; set; }

    /// <summary>Accepts parts that refer to content which nobody has added.</summary>
    public bool IgnoreReferences { get; set; }

    public List<DeserializationInfo> DeserializationInfos { get; } = [];

    public static void WriteToLog(string message, bool warn)
    {
        var level = !warn ? LogLevel.Info : WarningsAsErrors ? LogLevel.Error : LogLevel.Warn;
        LogManager.GetLogger<FlatBuffersDeserializer>().Write(level, () => message);
    }

    /// <summary>Adds a part for <see cref="Deserialize{T}()"/>.</summary>
    public FlatBuffersDeserializer WithPayload(byte[] data, string gameDataId) => Guard(() => AddPayload(data, gameDataId));

    private FlatBuffersDeserializer AddPayload(byte[] data, string gameDataId)
    {
        var bundle = new Fb.DataBundle(data);
        var info = new DeserializationInfo
        {
            CreatedByUserName = bundle.CreatedByUserName,
            CreatedByMachineName = bundle.CreatedByMachineName,
            Timestamp = DateTimeOffset.FromUnixTimeMilliseconds(bundle.Timestamp).UtcDateTime,
            GameDataId = gameDataId,
        };

        if (_namespace.Length == 0)
            _namespace = bundle.Namespace;
        else if (bundle.Namespace != _namespace)
            throw new InvalidOperationException(
                $"Added payload namespace ({bundle.Namespace}) must equal previously added namespace ({_namespace})");

        foreach (var (key, value) in bundle.Metadata)
            if (key == "ContentType")
            {
                info.ContentType = value;
                _payloadIds.Add(value);
            }
            else if (key == "ReferredContentType")
            {
                info.ReferredContentType = value;
                if (!IgnoreReferences && !_payloadIds.Contains(value))
                    throw new InvalidOperationException(
                        $"Payload {gameDataId} refers to {value}, which must be loaded before adding this payload");
            }

        DeserializationInfos.Add(info);
        _payloads.Add(bundle);
        return this;
    }

    /// <summary>Reads all added parts into one root: the rows of later parts follow those of earlier ones.</summary>
    public T Deserialize<T>()
    {
        if (_payloads.Count == 0)
            throw new InvalidOperationException(
                "No payloads provided. (Did you mean to call Deserialize<T>(byte[])?)");

        return Guard(() =>
        {
            object? root = null;
            foreach (var payload in _payloads)
                root = (T?)ReadRoot(payload, (IGedItem?)root);
            return (T)(root ?? throw NoRow());
        });
    }

    /// <summary>Reads one bundle into a root that also tells who wrote the bundle and when.</summary>
    public T Deserialize<T>(byte[] data)
    {
        ArgumentNullException.ThrowIfNull(data);
        if (data.Length == 0)
            throw new ArgumentException("Received empty byte array", nameof(data));

        return Guard(() =>
        {
            var bundle = new Fb.DataBundle(data);
            _namespace = bundle.Namespace;
            var root = (IGedRoot)(ReadRoot(bundle, null) ?? throw NoRow());
            root.CreatedByMachineName = bundle.CreatedByMachineName;
            root.CreatedByUserName = bundle.CreatedByUserName;
            root.TimestampUtc = bundle.Timestamp;
            return (T)root;
        });
    }

    /// <summary>Turns whatever a damaged bundle makes its reading stumble over into one clear error.</summary>
    private static T Guard<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is ArgumentException or IndexOutOfRangeException)
        {
            throw new InvalidDataException("The game data is damaged", error);
        }
    }

    private static InvalidDataException NoRow() => new("The game data's root is of no known row type");

    private IGedItem? ReadRoot(Fb.DataBundle bundle, IGedItem? existing)
    {
        _buffer = bundle.Buffer;
        _texts.Clear();
        _types.Clear();
        _unreadBytes = _buffer.Length;
        return DeserializeItem(bundle.Root, existing);
    }

    private IGedItem? DeserializeItem(int position, IGedItem? existing)
    {
        var item = new Fb.Item(position, _buffer);
        var type = GetBundledType(item.Type);
        var id = GetText(item.Id);
        if (++_nesting > MaxNesting)
            throw new InvalidOperationException(
                $"Item {type.Name} {id} is too deeply nested - {MaxNesting} levels of nesting are allowed");

        IGedItem? row = null;
        if (type.RowType != null && (existing != null || !type.KnownItems.TryGetValue(id, out row)))
        {
            row = existing ?? type.RowType.Create(id, item.Active);
            ReadMembers(item, type, row);
            type.KnownItems[id] = row;
        }
        _nesting--;
        return row;
    }

    /// <summary>
    /// The type names the members kind by kind, and each kind has a vector of values; so the next name belongs to the
    /// next value, in whatever vector that is.
    /// </summary>
    private void ReadMembers(Fb.Item item, BundledType type, IGedItem row)
    {
        Spend(type.Members.Length);
        var kind = TypeOrder.Long;
        var values = item.GetValues(kind);
        var index = 0;
        foreach (var member in type.Members)
        {
            while (index == values.Length)
            {
                if (kind == TypeOrder.Reference)
                    throw new InvalidDataException($"Item {type.Name} {row.Id} has fewer values than members");
                values = item.GetValues(++kind);
                index = 0;
            }
            if (member?.Kind == kind)
                SetValue(row, member, values, index);
            index++;
        }
    }

    private void SetValue(IGedItem row, RowMember member, Fb.Vector values, int index)
    {
        switch (member.Kind)
        {
            case TypeOrder.Long:
                ((RowMember<long>)member).Set(row, values.GetLong(index));
                break;
            case TypeOrder.String:
                ((RowMember<string>)member).Set(row, GetText(values.GetPosition(index)));
                break;
            case TypeOrder.FixedPoint:
                ((RowMember<FixedPoint>)member).Set(row, FixedPoint.CreateWithInternalValue(values.GetLong(index)));
                break;
            case TypeOrder.Int:
                ((RowMember<int>)member).Set(row, values.GetInt(index));
                break;
            case TypeOrder.Bool:
                ((RowMember<bool>)member).Set(row, values.GetByte(index) != 0);
                break;
            case TypeOrder.Byte:
                ((RowMember<byte>)member).Set(row, values.GetByte(index));
                break;
            case TypeOrder.Reference:
                SetReferences(row, member, new Fb.ReferenceList(values.GetPosition(index), _buffer).References);
                break;
        }
    }

    private void SetReferences(IGedItem row, RowMember member, Fb.Vector references)
    {
        Spend(references.Length);
        if (member is RowListMember listMember)
        {
            // A root that an earlier part began already holds a list: the rows of this part follow.
            var list = listMember.GetOrCreate(row);
            for (var i = 0; i < references.Length; i++)
                list.Add(DeserializeItem(references.GetPosition(i), null));
        }
        else
        {
            var value = references.Length == 0 ? null : DeserializeItem(references.GetPosition(0), null);
            ((RowMember<IGedItem?>)member).Set(row, value);
        }
    }

    /// <summary>
    /// Every value, reference and text has bytes of its own. A bundle that claims more than it has room for repeats itself,
    /// and could keep the reader busy until the memory is full.
    /// </summary>
    private void Spend(int bytes)
    {
        _unreadBytes -= bytes;
        if (_unreadBytes < 0)
            throw new InvalidDataException("The bundle claims more than it has room for");
    }

    private string GetText(int position)
    {
        if (_texts.TryGetValue(position, out var text))
            return text;
        Spend(_buffer.GetInt(position));
        _texts.Add(position, text = _buffer.GetText(position));
        return text;
    }

    private BundledType GetBundledType(int position)
    {
        if (_types.TryGetValue(position, out var type))
            return type;

        var bundled = new Fb.Type(position, _buffer);
        var name = bundled.Name;
        var rowType = RowType.Find($"{_namespace}.{name}");
        var fields = bundled.Fields;
        Spend(fields.Length);
        var members = new RowMember?[fields.Length];
        for (var i = 0; i < members.Length; i++)
            members[i] = rowType?.FindMember(GetText(fields.GetPosition(i)));
        if (!_knownItems.TryGetValue(name, out var knownItems))
            _knownItems.Add(name, knownItems = []);

        type = new BundledType(name, rowType, members, knownItems);
        _types.Add(position, type);
        return type;
    }

    /// <summary>A row type as the current bundle lists its members; null stands for one that the row type lacks.</summary>
    private sealed record BundledType(
        string Name, RowType? RowType, RowMember?[] Members, Dictionary<string, IGedItem> KnownItems);
}
