namespace Ashmere.Client.Services;

/// <summary>Opens, at the start, the features that the backend's content opens to everybody.</summary>
public sealed class FeatureAccessibilityController
{
    private PlayerModel _playerModel = null!;
    private CommandPipeline _commandPipeline = null!;

    public void Initialize(PlayerModel playerModel, CommandPipeline commandPipeline)
    {
        _playerModel = playerModel;
        _commandPipeline = commandPipeline;
        InitFeatureAccessibility();
    }

    public void InitFeatureAccessibility() => _commandPipeline.ExecuteCommand(new InitFeatureAccessibilityCommand(_playerModel));
}
