namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;

/// <summary>A cup for previews: that of the running game, or one that never polls.</summary>
internal static class PreviewCup
{
    public static TournamentController Controller
    {
        get
        {
            if (StoryManager.Instance.GlobalState is { } session)
                return session.TournamentController;
            var game = PreviewGame.Current;
            var controller = new TournamentController();
            controller.Initialize(game.Pipeline, game.Player, null!, null!);
            return controller;
        }
    }
}
