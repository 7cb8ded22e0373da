/*
 * Tells kinds of music apart; an unset field reads as None, the zero value.
 */
namespace Ashmere.Model.Content;

public enum MusicType
{
    None = 0,
    Theme = 1,
    Map = 2,
    Encounter = 3,
    Infested = 4,
    HumanEnemies = 5,
}
