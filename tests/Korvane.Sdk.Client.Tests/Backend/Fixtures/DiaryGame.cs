/*
 * Wires the diary game together for client and backend alike: CreateSession builds a GameManager
 * with a JSON serializer, the known content types and a factory for an empty Diary. DiarySessions
 * adds shortcuts for offline tests, and Note is a searchable record.
 */
namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using System.Text;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;

public sealed class DiaryGame : IGameEntryPoint2
{
    /// <summary>
    /// A poem is plain UTF-8 text, whereas the types made by Record are JSON.
    /// </summary>
    private static readonly ContentDefinition s_poem = new() { Type = "Poem", Deserialize = (data, _) => Encoding.UTF8.GetString(data) };
    private static readonly ContentDefinition s_note = Record<Note>();
    private static readonly ContentDefinition s_address = Record<ClubAddress>();

    public IGameSession CreateSession(ICreateSessionContext context) => new GameManager(
        new JsonSerializer(), [s_poem, s_note, s_address], [], new SupportSearchIndexDefinition(), () => new Diary(), context, null);

    public IGameSession CreateSession(CreateSessionContext context) => throw new NotSupportedException();

    /// <summary>
    /// The content type is the bare class name, so renaming a record class changes it.
    /// </summary>
    private static ContentDefinition Record<T>() =>
        new() { Type = typeof(T).Name, Deserialize = (data, _) => new JsonSerializer().Deserialize<T>(data)! };
}

public static class DiarySessions
{
    extension(OfflineSession session)
    {
        public Diary Diary => (Diary)session.Model!;

        public void Write(string text) => session.Pipeline.ExecuteCommand(new WriteLine { Text = text });
    }
}

/// <summary>A record that other players can find.</summary>
public sealed class Note : ISearchable
{
    public string Text { get; set; } = "";

    /// <summary>
    /// Finds a note just by its whole text, in the same case.
    /// </summary>
    public bool Matches(string queryName, string[] parameters) => queryName == "ByText" && parameters.Contains(Text);
}
