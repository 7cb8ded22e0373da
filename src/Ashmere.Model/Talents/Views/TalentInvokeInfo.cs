namespace Ashmere.Model;

/// <summary>What a perk tells of its effect.</summary>
/// <param name="TalentType">The talent's class.</param>
/// <param name="TalentParameters">"Duration", "Amount", or the time that each hero would have rested, by its id.</param>
public sealed record TalentInvokeInfo(Type TalentType, OrderedDictionary<string, object> TalentParameters);
