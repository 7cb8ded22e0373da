namespace Ashmere.Dialogue.Interpreter.Tasks;

/// <summary>Somebody leaves the stage, or whoever stands at a place.</summary>
public sealed class DialogueHideCharacterTask : DialogueTask
{
    private string _characterId = "";

    public override bool Validate(string[] parameters) => Has(parameters, 0);

    public override void Reset(string[] parameters) => _characterId = parameters[0];

    public override IEnumerator Execute(DialogueContext context)
    {
        context.Visual.CharacterManager!.Hide(_characterId);
        yield break;
    }
}
