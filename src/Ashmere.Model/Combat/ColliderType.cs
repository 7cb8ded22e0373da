/*
 * Gives each kind of hit a fixed byte; the numbers skip 7.
 */
namespace Ashmere.Model.Combat;

/// <summary>What a shot hit.</summary>
public enum ColliderType : byte
{
    None = 0,
    Body = 1,
    Head = 2,
    Companion = 3,
    Arm = 4,
    Leg = 5,
    ForeArm = 6,
    CompanionHead = 8,
    RescueeHead = 9,
    Helmet = 10,
    Prop = 11,
}
