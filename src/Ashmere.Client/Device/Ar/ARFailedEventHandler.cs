namespace Ashmere.Combat;

/// <param name="localizationString">The key of the text that says why.</param>
public delegate void ARFailedEventHandler(string localizationString);
