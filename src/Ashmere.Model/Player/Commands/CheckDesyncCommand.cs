namespace Ashmere.Model;

using System.Text;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;

/// <summary>Carries the client's state of a model, for the backend to compare with its own.</summary>
public sealed class CheckDesyncCommand : ModelCommand
{
    public ModelRef<Model> Model = null!;
    public byte[] ClientSnapshot = null!;

    /// <summary>The command after which the state was taken.</summary>
    public string Name = null!;

    public CheckDesyncCommand() { }

    public CheckDesyncCommand(Model model, string name)
    {
        Model = new ModelRef<Model>(model);
        ClientSnapshot = new JsonSerializer().Serialize(model);
        Name = name;
    }

    public override void Execute(ModelCommandContext context) => context.AnalyticsManager.TrackAnalytics = false;

    /// <summary>Reports the innermost objects around the first byte in which the two states differ.</summary>
    public string ExtractBlocks(byte[] client, byte[] server, int index)
    {
        var start = FindBlockStart(client, index);
        return $"Desync {Name} Client {GetText(client)} Server {GetText(server)}";

        string GetText(byte[] state) => Encoding.UTF8.GetString(state.AsSpan(start..FindBlockEnd(state, index)));
    }

    public static int FindBlockStart(byte[] array, int index) =>
        Math.Max(0, array.AsSpan(0, Math.Min(index + 1, array.Length)).LastIndexOf((byte)'{'));

    public static int FindBlockEnd(byte[] array, int index) =>
        Array.IndexOf(array, (byte)'}', Math.Min(index, array.Length)) is >= 0 and var end ? end + 1 : array.Length;
}
