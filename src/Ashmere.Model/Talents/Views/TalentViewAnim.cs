/*
 * Names the movements with which notifications come and go.
 */
namespace Ashmere.Model;

public enum TalentViewAnim
{
    None = 0,
    Fade = 1,
    Pop = 2,
    Left = 3,
    Right = 4,
}
