namespace Ashmere.Model;

public enum DifficultyLevel
{
    Easy = 0,
    Normal = 1,
    Hard = 2,
    VeryHard = 3,
}
