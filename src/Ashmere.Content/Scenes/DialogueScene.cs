namespace Ashmere.Content;

using Ashmere.Combat;
using Ashmere.Content.Screens;
using Ashmere.Dialogue.Visual;
using Ashmere.Model;
using Korvane.Sdk.Core;

/// <summary>Two people on their stage, such as `"Dialogue Yard Vossel Common01 Night"`.</summary>
public sealed class DialogueScene : DeveloperScene
{
    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        Ged.Instance = Game.ReadGameData(content => File.ReadAllBytes(Path.Combine(world.Use<Folders>().Packaged, content)));
        string[] words = [.. Words, .. new[] { "Street", "Sereth", "Common01", "DuskOrDawn" }.Skip(Words.Length)];
        foreach (var part in new DialogueDesign().Build())
            world.ActiveScene.Add(part);
        world.Copy(CombatAssetHolder.Instance.GetMissionEnvironment(words[0])!.Object3D!).Get<CombatEnvironment>()!.ApplySettingsToScene(words[3], useDialogueValues: true);
        var people = new DialogueCharacterManager(world.Find<DialogueVisualManager>()!.Owner.Find("CharacterLocations")!);
        world.Routines.Start(null, people.Show("Hero" + words[1], "LeftClose", 7));
        world.Routines.Start(null, people.Show("Hero" + words[2], "RightClose", 10));
    }
}
