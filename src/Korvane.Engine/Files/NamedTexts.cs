using System.Text.Json.Serialization;

namespace Korvane.Engine;

/// <summary>How names and their texts are written to files, found out at build time: at the start it takes a while.</summary>
[JsonSerializable(typeof(Dictionary<string, string>))]
internal sealed partial class NamedTexts : JsonSerializerContext;
