/*
 * Names the kind of a feature set by the byte that MapFeatureSet stores, so renumbering a member
 * would misread existing buffers; Unknown has to stay 0, which is what a missing field reads as.
 */
namespace Ashmere.Model.Map.Schema;

/// <summary>What the features of one set are.</summary>
public enum FeatureSetType : byte
{
    Unknown = 0,
    Building = 1,
    PoiLabel = 2,
    RoadLabel = 3,
    ControlPoints = 51,
    MissionPoints = 52,
    Pitstops = 53,
    Region = 54,
    Path = 101,
    Way = 102,
    Steps = 103,
    Road = 104,
    Street = 105,
    Track = 106,
    Highway = 107,
    Railway = 108,
    Water = 201,
    Park = 202,
    Cemetery = 203,
    ParkingLot = 204,
    Playground = 205,
    Wilderness = 206,
    Quarry = 207,
    MilitaryDepot = 208,
    Farm = 209,
    Garden = 210,
    Field = 211,
    Restricted = 251,
}
