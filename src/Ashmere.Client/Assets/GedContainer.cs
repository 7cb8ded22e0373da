namespace Ashmere.Client.Services;

using Ashmere.Model.Content.Data;

/// <summary>
/// The main game data straight from the package, for scenes that run without a session. Its rows can be listed but not
/// looked up until somebody calls <see cref="Ged.Initialize"/>.
/// </summary>
public sealed class GedContainer : SceneComponent
{
    private static Ged? s_ged;

    public static Ged Ged => s_ged ??= Read();

    public static void Reset() => s_ged = null;

    private static Ged Read()
    {
        var file = Folders.PathBelow(World.Current.Use<Folders>().Packaged, "BinaryMultipartGameDataMain");
        return new FlatBuffersDeserializer().Deserialize<Ged>(File.ReadAllBytes(file));
    }
}
