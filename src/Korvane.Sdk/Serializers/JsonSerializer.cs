namespace Korvane.Sdk.Serializers;

using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Globalization;
using System.Runtime.Serialization;
using System.Text;
using Korvane.Sdk.ModelFramework;
using Newtonsoft.Json;
using Vexo.Sdk;
using Library = Newtonsoft.Json.JsonSerializer;

/// <inheritdoc/>
public class JsonSerializer : ISerializer
{
    private const int LengthSize = sizeof(int);

    /// <summary>Far more than any model nests, and far less than the stack holds.</summary>
    private const int MaxDepth = 512;

    private static readonly UTF8Encoding s_strictEncoding = new(false, throwOnInvalidBytes: true);
    private static readonly UTF8Encoding s_lenientEncoding = new(false);
    private static readonly ModelContractResolver s_contracts = new();
    private static readonly Library s_library = CreateLibrary(null);
    private static readonly Lazy<Dictionary<string, Type>> s_types = new(FindSerializableTypes);
    private static readonly ConcurrentDictionary<Type, byte[]> s_prefixes = new();

    private Dictionary<string, Type>? _extraTypes;

    /// <summary>Lets this serialiser write and read one more type as typed JSON.</summary>
    public JsonSerializer WithExtraType<T>()
    {
        (_extraTypes ??= [])[typeof(T).FullName!] = typeof(T);
        return this;
    }

    public byte[] Serialize(object obj)
    {
        ArgumentNullException.ThrowIfNull(obj);
        try
        {
            return Write(obj, []);
        }
        catch (Exception e)
        {
            throw SerializeError(obj.GetType().FullName!, "(N/A)", e);
        }
    }

    public byte[] SerializeWithType(object obj)
    {
        ArgumentNullException.ThrowIfNull(obj);
        var type = obj.GetType();
        try
        {
            ValidateType(type.FullName!);
            return Write(obj, Prefix(type));
        }
        catch (Exception e)
        {
            throw SerializeError(type.FullName!, "(n/a)", e);
        }
    }

    public T? Deserialize<T>(byte[] data)
    {
        try
        {
            return (T?)Read(data, 0, typeof(T), s_library);
        }
        catch (Exception e)
        {
            throw new SdkSerializerException(
                $"Unable to deserialize type {typeof(T).FullName} from JSON.", typeof(T).FullName!, Text(data), e);
        }
    }

    public T? DeserializeWithType<T>(byte[] data) => (T?)DeserializeWithType(data);

    public object? DeserializeWithType(byte[] data) => ReadWithType(data, s_library);

    public Type? ExtractType(byte[] data)
    {
        var typeName = ReadTypeName(data, out _);
        ValidateType(typeName);
        return FindType(typeName);
    }

    public byte[] ExtractPayload(byte[] data) => data.AsSpan(PayloadStart(data)).ToArray();

    public DeserializationCaptureResult DeserializeAndCapture(byte[] data)
    {
        var capture = new ModelCapture();
        var result = ReadWithType(data, CreateLibrary(capture));
        return new DeserializationCaptureResult(result, capture.ModelRefs, capture.Models);
    }

    /// <summary>Puts the name of <paramref name="type"/> in front of its JSON, the reverse of <see cref="ExtractPayload"/>.</summary>
    public byte[] Pack(Type type, byte[] data)
    {
        ValidateType(type.FullName!);
        return [.. Prefix(type), .. data];
    }

    /// <summary>Reads typed JSON as a <typeparamref name="T"/>, whatever type it names.</summary>
    public T? DeserializeWithOverrideType<T>(byte[] data)
    {
        var dataType = "Unknown";
        try
        {
            dataType = ReadTypeName(data, out var start);
            return (T?)Read(data, start, typeof(T), s_library);
        }
        catch (Exception e)
        {
            throw new SdkSerializerException(
                $"Unable to deserialize type {typeof(T).FullName} (data type {dataType}) from JSON.",
                typeof(T).FullName!,
                Text(data),
                e);
        }
    }

    /// <summary>Reads JSON values that stand one after another without an enclosing array.</summary>
    public List<T> DeserializeList<T>(byte[] data) => [.. DeserializeArray(data, typeof(T)).Cast<T>()];

    /// <inheritdoc cref="DeserializeList{T}"/>
    public object?[] DeserializeArray(byte[] data, Type elementType)
    {
        try
        {
            using var reader = CreateReader(data, 0, s_strictEncoding);
            reader.SupportMultipleContent = true;
            var values = new List<object?>();
            while (reader.Read())
                values.Add(s_library.Deserialize(reader, elementType));
            return [.. values];
        }
        catch (Exception e)
        {
            throw new SdkSerializerException(
                $"Unable to deserialize list of type {elementType.FullName} from JSON.",
                elementType.FullName!,
                Text(data),
                e);
        }
    }

    public Type? FindType(string typeName) =>
        _extraTypes?.GetValueOrDefault(typeName) ?? s_types.Value.GetValueOrDefault(typeName);

    public void ValidateType(string typeName)
    {
        if (FindType(typeName) == null)
            throw new NotSupportedException($"Serialization/deserialization of type {typeName}is not supported");
    }

    private static Library CreateLibrary(ModelCapture? capture) =>
        new()
        {
            ContractResolver = s_contracts,
            MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
            MaxDepth = MaxDepth,
#pragma warning disable SYSLIB0050 // The JSON library hands its callbacks nothing but this type.
            Context = new StreamingContext(default, capture),
#pragma warning restore SYSLIB0050
        };

    private static Dictionary<string, Type> FindSerializableTypes()
    {
        Type[] roots =
        [
            typeof(IModel), typeof(ModelCommand), typeof(SharedModel),
            typeof(ISharedCommand), typeof(ISharedMessage), typeof(IVexoSerializable),
        ];
        var types = new Dictionary<string, Type>();
        foreach (var type in SdkTypeResolver.Types)
            if (Array.Exists(roots, root => root.IsAssignableFrom(type)))
                types.TryAdd(type.FullName!, type);
        return types;
    }

    private static byte[] Prefix(Type type) =>
        s_prefixes.GetOrAdd(type, static type =>
        {
            var name = s_strictEncoding.GetBytes(type.FullName!);
            var prefix = new byte[LengthSize + name.Length];
            BinaryPrimitives.WriteInt32LittleEndian(prefix, name.Length);
            name.CopyTo(prefix, LengthSize);
            return prefix;
        });

    private static byte[] Write(object obj, byte[] prefix)
    {
        using var text = new StringWriter(CultureInfo.InvariantCulture);
        s_library.Serialize(text, obj);
        var json = text.ToString();
        var data = new byte[prefix.Length + s_strictEncoding.GetByteCount(json)];
        prefix.CopyTo(data, 0);
        s_strictEncoding.GetBytes(json, 0, json.Length, data, prefix.Length);
        return data;
    }

    private object? ReadWithType(byte[] data, Library library)
    {
        var typeName = "Unknown";
        try
        {
            typeName = ReadTypeName(data, out var start);
            ValidateType(typeName);
            return Read(data, start, FindType(typeName)!, library);
        }
        catch (Exception e)
        {
            throw new SdkSerializerException($"Unable to deserialize requested type (data type {typeName})", e);
        }
    }

    private static string ReadTypeName(byte[] data, out int payloadStart)
    {
        payloadStart = PayloadStart(data);
        return s_strictEncoding.GetString(data, LengthSize, payloadStart - LengthSize);
    }

    private static int PayloadStart(byte[] data)
    {
        var length = BinaryPrimitives.ReadInt32LittleEndian(data);
        if (length < 0 || length > data.Length - LengthSize)
            throw new ArgumentException("The data ends before its type name", nameof(data));
        return LengthSize + length;
    }

    private static object? Read(byte[] data, int start, Type type, Library library)
    {
        using var reader = CreateReader(data, start, s_lenientEncoding);
        return library.Deserialize(reader, type);
    }

    private static JsonTextReader CreateReader(byte[] data, int start, Encoding encoding) =>
        new(new StreamReader(
            new MemoryStream(data, start, data.Length - start), encoding, detectEncodingFromByteOrderMarks: false));

    private static string Text(byte[]? data) => data == null ? "" : s_lenientEncoding.GetString(data);

    private static SdkSerializerException SerializeError(string typeName, string payload, Exception inner) =>
        new($"Unable to serialize type {typeName} to JSON", typeName, payload, inner);
}
