namespace Ashmere.Model.Support;

using Korvane.Sdk.ModelFramework;

public static class SearchIndex
{
    /// <summary>By what customer support finds the player.</summary>
    public static Dictionary<string, string> GetParameters(IPrimaryModel model) =>
        ((PlayerModel)model).GetAuxiliaryPlayerSupportData();
}
