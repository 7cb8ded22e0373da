using System.Text;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

public sealed class DiaryGame : IGameEntryPoint2
{
    private static readonly ContentDefinition s_poem = new() { Type = "Poem", Deserialize = (data, _) => Encoding.UTF8.GetString(data) };
    private static readonly ContentDefinition s_note = new() { Type = nameof(Note), Deserialize = (data, _) => new JsonSerializer().Deserialize<Note>(data)! };

    public IGameSession CreateSession(ICreateSessionContext context) => new GameManager(
        new JsonSerializer(), [s_poem, s_note], [], new SupportSearchIndexDefinition(), () => new Diary(), context, null);

    public IGameSession CreateSession(CreateSessionContext context) => throw new NotSupportedException();
}

/// <summary>A record that other players can find.</summary>
public sealed class Note : IDiscoverable
{
    public string Text { get; set; } = "";
}
