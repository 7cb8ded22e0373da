namespace Ashmere.StoryEngine;

public delegate void GameEventDelegate(GameEvent e, object? parameters);
