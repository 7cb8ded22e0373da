/*
 * Pins down the JSON format that saves and the backend depend on, and the rules for reading it
 * back. Sample holds one member for each way a value is written or left out, and Node stands for
 * models that nest and refer to each other. Typed data puts the length and full name of the type
 * before the JSON. Only registered types are accepted in either direction, and failures surface as
 * SdkSerializerException, except where the payload is extracted directly.
 */
namespace Korvane.Sdk.Tests.Serializers;

using System.Text;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Korvane.Sdk.Spatial;
using Newtonsoft.Json;
using JsonSerializer = Korvane.Sdk.Serializers.JsonSerializer;

public sealed class JsonSerializerTests
{
    private readonly JsonSerializer _serializer = new();

    /// <summary>
    /// Changing any part of this text would change stored data, so the whole string is compared,
    /// the order of members included.
    /// </summary>
    [Fact]
    public void Values_are_written_as_saves_and_the_backend_expect_them()
    {
        var sample = new Sample
        {
            Whole = long.MinValue,
            Real = 1,
            Fixed = new FixedPoint(1),
            Kind = Kind.Second,
            Text = "\"ä\"\n",
            Id = Guid.Parse("0A0B0C0D-0000-0000-0000-00000000000F"),
            Bytes = [1, 2, 3],
            ByKind = { [Kind.First] = 1 },
            ById = { [Guid.Parse("0A0B0C0D-0000-0000-0000-00000000000F")] = 2 },
            Reference = new ModelRef<Model>(new Model { RefId = 7 }),
            Place = new Point(24.9, 60.2),
        };

        var data = _serializer.Serialize(sample);

        // The sample's own members come before the inherited ones, and null is written out. An
        // enum is a number as a value but a name as a key, bytes become Base64, and a reference
        // keeps only its id. Constants, read-only, ignored, computed and privately set members are
        // missing. The line breaks serve only the reader and are removed before comparing.
        Assert.Equal(
            """
            {"Whole":-9223372036854775808,"Real":1.0,"Fixed":{"Value":65536},"Kind":2,"Text":"\"ä\"\n",
            "Id":"0a0b0c0d-0000-0000-0000-00000000000f","Bytes":"AQID","ByKind":{"First":1},
            "ById":{"0a0b0c0d-0000-0000-0000-00000000000f":2},"Reference":{"RefId":7},
            "Place":{"type":"Point","coordinates":[24.9,60.2]},"BaseField":0,"Missing":null,"BaseProperty":0}
            """.ReplaceLineEndings(""),
            Encoding.UTF8.GetString(data));
        // Reading and writing again must give the same bytes, so nothing written is lost on the
        // way back.
        Assert.Equal(data, _serializer.Serialize(_serializer.Deserialize<Sample>(data)!));
    }

    [Fact]
    public void Typed_json_begins_with_the_length_and_name_of_the_type()
    {
        var name = Encoding.UTF8.GetBytes(typeof(Sample).FullName!);

        var data = _serializer.SerializeWithType(new Sample { Whole = 5 });

        // The length takes four bytes, lowest first. The name is shorter than 256 bytes, so three
        // zeros follow the first byte.
        Assert.Equal([(byte)name.Length, 0, 0, 0, .. name], data[..(4 + name.Length)]);
        Assert.Equal(5, Assert.IsType<Sample>(_serializer.DeserializeWithType(data)).Whole);
        Assert.Equal(typeof(Sample), _serializer.ExtractType(data));
        Assert.Equal(data, _serializer.Pack(typeof(Sample), _serializer.ExtractPayload(data)));
    }

    /// <summary>
    /// Names such as "$type" have no special meaning and are skipped like other unknown members, so
    /// data cannot choose a type this way.
    /// </summary>
    [Fact]
    public void Reading_ignores_unknown_members_and_fills_what_the_constructor_made()
    {
        var sample = _serializer.Deserialize<Sample>(
            """{"Unknown":{"$type":"x"},"$id":"1","Preset":[2],"ByKind":{"First":3},"Computed":9}"""u8.ToArray())!;

        // The constructor's list is kept and added to: it starts with 1, and the 2 from the data
        // follows.
        Assert.Equal([1, 2], sample.Preset);
        Assert.Equal(3, sample.ByKind[Kind.First]);
        Assert.Equal(42, sample.Computed);
    }

    /// <summary>
    /// A plain Dictionary may put "d" into the slot freed by "a" and so list it first, while a
    /// reloaded map would not repeat that. The order must be the same before and after.
    /// </summary>
    [Fact]
    public void Maps_keep_their_order_through_removals_and_a_reload()
    {
        var live = new OrderedDictionary<string, int> { ["a"] = 1, ["b"] = 2, ["c"] = 3 };
        live.Remove("a");
        live["d"] = 4;

        var reloaded = _serializer.Deserialize<OrderedDictionary<string, int>>(_serializer.Serialize(live))!;

        Assert.Equal(["b", "c", "d"], reloaded.Keys);
    }

    [Fact]
    public void Captured_models_come_nested_first_and_root_last()
    {
        var nested = new Node { RefId = 2 };
        var root = new Node { RefId = 1, Child = nested, Target = new ModelRef<Node>(nested), NoTarget = null };

        var capture = _serializer.DeserializeAndCapture(_serializer.SerializeWithType(root));

        // The child is complete before its parent, so id 2 comes ahead of 1.
        Assert.Equal([2, 1], capture.CapturedModels.Select(model => model.RefId));
        Assert.Same(capture.Result, capture.CapturedModels.Last());
        // The null reference is not captured. The other one has its id but no object, since
        // attaching models is left to the caller.
        var reference = Assert.Single(capture.CapturedModelRefs);
        Assert.Equal(2, reference.RefId);
        Assert.Null(reference.GetObject());
    }

    [Fact]
    public void Values_without_an_enclosing_array_are_read_one_by_one()
    {
        // The two objects follow each other with only a space between them; empty input gives an
        // empty list.
        Assert.Equal([1, 2], _serializer.DeserializeList<Node>("""{"RefId":1} {"RefId":2}"""u8.ToArray()).Select(n => n.RefId));
        Assert.Empty(_serializer.DeserializeList<Node>([]));
        var error = Assert.Throws<SdkSerializerException>(() => _serializer.DeserializeList<Node>("{"u8.ToArray()));
        Assert.Equal($"Unable to deserialize list of type {typeof(Node).FullName} from JSON.", error.Message);
        // The exception keeps the text that could not be read.
        Assert.Equal("{", error.Payload);
    }

    [Fact]
    public void Types_that_nobody_registered_are_refused_both_ways()
    {
        var name = typeof(Stranger).FullName!;
        var written = Assert.Throws<SdkSerializerException>(() => _serializer.SerializeWithType(new Stranger()));
        Assert.Equal($"Unable to serialize type {name} to JSON", written.Message);
        Assert.Equal(
            $"Serialization/deserialization of type {name}is not supported",
            Assert.IsType<NotSupportedException>(written.InnerException).Message);

        // The extra type is registered on this one serializer, so it can produce data that the
        // default one must refuse.
        var data = new JsonSerializer().WithExtraType<Stranger>().SerializeWithType(new Stranger());
        var read = Assert.Throws<SdkSerializerException>(() => _serializer.DeserializeWithType(data));
        Assert.Equal($"Unable to deserialize requested type (data type {name})", read.Message);
    }

    /// <summary>
    /// The first case is too short for a length. The second reads as length -1, and the third as
    /// 2147483647 with a single byte following. None yields a name, so the message says Unknown.
    /// </summary>
    [Theory]
    [InlineData(new byte[] { 1, 0, 0 })]
    [InlineData(new byte[] { 255, 255, 255, 255, 65 })]
    [InlineData(new byte[] { 255, 255, 255, 127, 65 })]
    public void A_damaged_type_name_is_an_error_of_an_unknown_type(byte[] data)
    {
        var error = Assert.Throws<SdkSerializerException>(() => _serializer.DeserializeWithType(data));
        Assert.Equal("Unable to deserialize requested type (data type Unknown)", error.Message);
        // Extracting the payload does not wrap the error, so callers see an ArgumentException
        // here.
        Assert.ThrowsAny<ArgumentException>(() => _serializer.ExtractPayload(data));
    }

    /// <summary>
    /// A lone surrogate has no UTF-8 form; writing fails instead of silently storing a replacement
    /// character.
    /// </summary>
    [Fact]
    public void Text_that_is_no_unicode_is_never_written() =>
        Assert.Throws<SdkSerializerException>(() => _serializer.Serialize(new Sample { Text = "\ud800" }));

    public enum Kind : byte
    {
        First = 1,
        Second = 2,
    }

    public class SampleBase
    {
        public int BaseField;

        public string? Missing { get; set; }

        public int BaseProperty { get; set; }
    }

    public sealed class Sample : SampleBase, IVexoSerializable
    {
        public const int Constant = 1;
        public readonly int ReadOnlyField = 1;

        public long Whole;
        public double Real;
        public FixedPoint Fixed;
        public Kind Kind;
        public string? Text;
        public Guid Id;
        public byte[]? Bytes;
        public OrderedDictionary<Kind, int> ByKind = [];
        public Dictionary<Guid, int> ById = [];
        public ModelRef<Model>? Reference;
        /// <summary>
        /// Written as a GeoJSON object with a type and coordinates, not as plain fields.
        /// </summary>
        public Point? Place;

        [JsonIgnore]
        public int Ignored;

        /// <summary>
        /// Has no setter, so a value in the data is ignored and 42 stays.
        /// </summary>
        public int Computed => 42;

        public int PrivatelySet { get; private set; }

        public List<int> Preset { get; set; } = [1];

        /// <summary>
        /// Json.NET finds this method by its name and leaves Preset out when writing; reading
        /// Preset still works.
        /// </summary>
        public bool ShouldSerializePreset() => false;
    }

    public sealed class Node : Model
    {
        public Node? Child;
        public ModelRef<Node>? Target;
        public ModelRef<Node>? NoTarget;
    }

    /// <summary>
    /// Neither a model nor marked as serializable, so the serializer knows it only if it is added
    /// by hand.
    /// </summary>
    public sealed class Stranger;
}
