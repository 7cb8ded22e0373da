namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public static class ModelExtensions
{
    /// <summary>The game data of the running command's session.</summary>
    public static Ged GetGed(this ModelCommandContext context) =>
        context.ContentManager.GetContent<Ged>("BinaryMultipartGameDataMain");
}
