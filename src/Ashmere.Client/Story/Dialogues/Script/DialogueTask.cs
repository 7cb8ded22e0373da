namespace Ashmere.Dialogue.Interpreter;

using System.Globalization;

/// <summary>Carries out one kind of step. The same task serves all steps of its kind, one after the other.</summary>
public abstract class DialogueTask
{
    /// <summary>Whether a step can be read. What it names may still be missing when it is played.</summary>
    public abstract bool Validate(string[] parameters);

    /// <summary>Takes up the step that comes next.</summary>
    public abstract void Reset(string[] parameters);

    /// <summary>A frame routine that ends when the next step may come.</summary>
    public abstract IEnumerator Execute(DialogueContext context);

    protected static bool Has(string[] parameters, int index) => index < parameters.Length && parameters[index] != "";

    /// <summary>Scripts are the same in every country.</summary>
    protected static bool Has<T>(string[] parameters, int index) where T : IParsable<T> =>
        index < parameters.Length && T.TryParse(parameters[index], CultureInfo.InvariantCulture, out _);

    protected static T Read<T>(string parameter) where T : IParsable<T> => T.Parse(parameter, CultureInfo.InvariantCulture);
}
