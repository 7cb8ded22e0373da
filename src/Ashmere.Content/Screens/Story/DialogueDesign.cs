namespace Ashmere.Content.Screens;

using Ashmere.Dialogue.Visual;

/// <summary>The scene of dialogues: two people before the sun, and whatever place the script puts behind them.</summary>
public sealed class DialogueDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        var eye = Node("DialogueCamera", new Camera { FieldOfView = 36, Near = 0.05f, Far = 1500 });
        eye.Transform.LocalPosition = new Vector3(0, 1.5f, -0.3f);
        eye.Transform.LookAt(new Vector3(0, 1.3f, 3));
        yield return eye;
        yield return Node("Stage", new DialogueVisualManager(), Node("CharacterLocations", Place("LeftClose", -0.325f, 2.25f, 142), Place("RightClose", 0.365f, 2.6f, 218)));
    }

    private static SceneObject Place(string name, float x, float z, float yaw)
    {
        var place = Node(name);
        place.Transform.LocalPosition = new Vector3(x, 0, z);
        place.Transform.LocalRotation = Angles.ToRotation(0, yaw);
        return place;
    }
}
