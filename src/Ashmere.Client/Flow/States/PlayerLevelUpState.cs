namespace Ashmere.States;

/// <summary>The map below the celebration of a new level. Its news begin anew afterwards.</summary>
public sealed class PlayerLevelUpState : SceneStateBase<SceneInfo.Map>;
