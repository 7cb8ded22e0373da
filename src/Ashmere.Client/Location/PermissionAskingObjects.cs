namespace Ashmere.UX.Popup;

/// <summary>The parts of one way to ask for the player's place: a question, and another one after a no.</summary>
[Copied]
public sealed class PermissionAskingObjects
{
    public SceneObject MainHolder { get; set; } = null!;

    public Question First { get; set; } = null!;

    public Question Second { get; set; } = null!;

    [Copied]
    public sealed class Question
    {
        public SceneObject Holder { get; set; } = null!;

        public UiText Info { get; set; } = null!;

        /// <summary>Tells who has no map of his town how to get one.</summary>
        public SceneObject MapNote { get; set; } = null!;

        public UiButton Yes { get; set; } = null!;

        public UiText YesLabel { get; set; } = null!;

        public UiButton No { get; set; } = null!;

        public UiText NoLabel { get; set; } = null!;
    }
}
