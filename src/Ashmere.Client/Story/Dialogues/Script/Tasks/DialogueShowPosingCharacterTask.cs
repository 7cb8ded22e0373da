namespace Ashmere.Dialogue.Interpreter.Tasks;

/// <summary>Somebody comes onto the stage, or changes how he stands there.</summary>
public sealed class DialogueShowPosingCharacterTask : DialogueTask
{
    private string _characterId = "", _characterLocationId = "";
    private byte _characterPoseId;

    public override bool Validate(string[] parameters) => Has(parameters, 0) && Has(parameters, 1) && Has<byte>(parameters, 2);

    public override void Reset(string[] parameters) => (_characterId, _characterLocationId, _characterPoseId) = (parameters[0], parameters[1], Read<byte>(parameters[2]));

    public override IEnumerator Execute(DialogueContext context) => context.Visual.CharacterManager!.Show(_characterId, _characterLocationId, _characterPoseId);
}
