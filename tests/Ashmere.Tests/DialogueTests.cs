namespace Ashmere.Tests;

using Ashmere.Combat;
using Ashmere.Dialogue.Interpreter;
using Ashmere.Dialogue.Visual;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

/// <summary>What people say before and after the missions of the campaign.</summary>
public sealed class DialogueTests : IDisposable
{
    private readonly GameRun _game = new();

    public DialogueTests() => _game.EnterMap(12);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_speaks_in_the_campaign_stands_on_the_stage()
    {
        foreach (var mission in Ged.Instance.StorylineMission!)
        {
            foreach (var isIntro in new[] { true, false })
            {
                var script = new DialogueInterpreter();
                script.AddScript(isIntro ? mission.Intro : mission.Outro, keepInvalidInstructions: true);
                Dictionary<string, string> stage = [];
                var line = 0;
                foreach (var step in Enumerable.Range(0, script.InstructionCount).Select(script.GetInstruction))
                {
                    Assert.NotEqual(DialogueInstructionCode.Error, step.Code);
                    if (step.Code == DialogueInstructionCode.ShowEnvironment)
                        Assert.NotNull(CombatAssetHolder.Instance.GetMissionEnvironment(step.Parameters[0]));
                    if (step.Code == DialogueInstructionCode.ShowPosingCharacter)
                        stage[step.Parameters[1]] = Localization.Instance.GetUnformattedText(step.Parameters[0] + ".Name");
                    if (step.Code != DialogueInstructionCode.ShowStorylineMessageBox)
                        continue;
                    StorylineLocalization.GetMissionDialogueMessage(isIntro, mission.Uid, ++line, out var actor, out _);
                    Assert.Contains(actor, stage.Values);
                }

                Assert.Equal(isIntro ? 3 : 2, line);
            }
        }
    }

    [Fact]
    public void The_player_takes_part_with_the_face_and_the_name_that_he_has_chosen()
    {
        GameRun.States.GlobalState!.PlayerInfoController!.UpdatePlayerInfo("Emil", null, null, null);
        PopupManager.Instance.Open<PortraitSelectionPopup>(popup => popup.Init(GameRun.States.GlobalState!.PlayerInfoController!));
        var windows = _game.Popup<PortraitSelectionPopup>();
        _game.Run(0.1f);
        var face = windows.Owner.GetAllBelow<PortraitSettingsItem>()[2];
        face.OnClick();
        _game.Until(() => !PopupManager.Instance.IsOpen<PortraitSelectionPopup>());

        GameRun.States.GlobalState!.DialogueData = DialogueData.CreateGeneric("3,Player,RightClose,9; 6,Player.Name,DialoguePopup.Skip,false", "map");
        GameRun.States.ApplyStateTransition("dialogue");
        var popup = _game.Popup<DialoguePopup>();
        _game.Until(() => popup.MessageBox.Wait);
        Assert.Equal(face.ID, _game.World.Find<CombatHeroView>()!.Owner.Name);
        // His name stands on his side.
        var name = popup.MessageBox.Owner.Find("CharacterName")!;
        Assert.Equal("Emil", name.GetBelow<UiText>()!.Text);
        Assert.Equal(1, name.Rect().AnchorMin.X);
    }

    [Theory]
    [InlineData("5,Street; 3,HeroSereth,leftclose,7; 6,,DialoguePopup.Skip,false; 6,,DialoguePopup.Skip,true", true)]
    // Whom nobody knows can't come.
    [InlineData("3,Nobody,LeftClose,0; 6,,DialoguePopup.Skip,false", false)]
    [InlineData("nothing", false)]
    public void A_dialogue_always_leads_on(string script, bool isSkipped)
    {
        GameRun.States.GlobalState!.DialogueData = DialogueData.CreateGeneric(script, "map");
        GameRun.States.ApplyStateTransition("dialogue");
        if (isSkipped)
        {
            var popup = _game.Popup<DialoguePopup>();
            _game.Until(() => popup.MessageBox.Wait);
            Assert.Equal("HeroSereth", _game.World.Find<CombatHeroView>()!.Owner.Name);
            Assert.False(GameRun.States.GlobalState!.DialogueData.IsValid);
            popup.Skip.Clicked.Tell();
            Assert.False(popup.Skip.Owner.Active);
        }

        _game.Until(() => GameRun.States.CurrentState is DialogueState);
        _game.Until(() => GameRun.IsOnMap);
        Assert.Null(_game.World.Find<CombatHeroView>());
        Assert.Empty(_game.Problems);
    }
}
