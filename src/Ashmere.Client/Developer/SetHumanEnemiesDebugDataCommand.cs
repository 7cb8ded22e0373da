namespace Ashmere.Client.Services;

using Ashmere.Model.Combat;

/// <summary>Sets up the player's next fight. It never travels: only a game without a backend takes it.</summary>
internal sealed class SetHumanEnemiesDebugDataCommand : ModelCommand
{
    internal PlayerModel Player { get; init; } = null!;

    internal HumanEnemiesTempDebugData Data { get; init; } = null!;

    public override void Execute(ModelCommandContext context) => Player.TempHEData = Data;
}
