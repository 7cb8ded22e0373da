namespace Ashmere.Model;

public enum MissionFlavorRotlingTypeComprisal : byte
{
    None = 0,
    AtLeastOne = 1,
    Unknown = 2,
}
