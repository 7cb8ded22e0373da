namespace Ashmere.Model;

/// <summary>A talent of a hero or a weapon.</summary>
public class Talent : TalentBase;
