namespace Ashmere.Dialogue.Interpreter.Tasks;

/// <summary>The place where they talk.</summary>
public sealed class DialogueShowEnvironmentTask : DialogueTask
{
    private string _environmentId = "";

    public override bool Validate(string[] parameters) => Has(parameters, 0);

    public override void Reset(string[] parameters) => _environmentId = parameters[0];

    public override IEnumerator Execute(DialogueContext context) => context.Visual.EnvironmentManager!.Show(_environmentId);
}
