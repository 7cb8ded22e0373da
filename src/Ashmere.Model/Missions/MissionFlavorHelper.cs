namespace Ashmere.Model;

using Ashmere.Model.Content;

public static class MissionFlavorHelper
{
    /// <summary>Who is said to be there: all that were seen, and a Hushling if it may have hidden.</summary>
    public static List<RotlingType> GetExpectedTypes(MissionFlavor? flavor)
    {
        List<RotlingType> types = [.. (flavor?.RotlingType ?? []).Select(entry => entry.Type)];
        if (GetRotlingTypeComprisal(flavor, RotlingType.Hushling) == MissionFlavorRotlingTypeComprisal.Unknown)
            types.Add(RotlingType.Hushling);
        return types;
    }

    /// <summary>Whether a mission of that flavour brings that kind of rotling.</summary>
    public static MissionFlavorRotlingTypeComprisal GetRotlingTypeComprisal(MissionFlavor? flavor, RotlingType rotlingType)
    {
        if (flavor?.RotlingType == null)
            return MissionFlavorRotlingTypeComprisal.None;
        if (flavor.RotlingType.Exists(entry => entry.Type == rotlingType))
            return MissionFlavorRotlingTypeComprisal.AtLeastOne;
        return rotlingType == RotlingType.Hushling && flavor.FlavorType?.Contains("Hushling") == true
            ? MissionFlavorRotlingTypeComprisal.Unknown : MissionFlavorRotlingTypeComprisal.None;
    }
}
