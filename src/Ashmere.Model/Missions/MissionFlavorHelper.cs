namespace Ashmere.Model;

using Ashmere.Model.Content;

public static class MissionFlavorHelper
{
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
