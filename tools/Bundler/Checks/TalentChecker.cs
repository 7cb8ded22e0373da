namespace Bundler.Checks;

using Ashmere.Model;
using Ashmere.Model.Content;
using Bundler.Source;
using Bundler.Tables;

/// <summary>Finds talents that players would pay for in vain, as they support heroes with a weapon that none has.</summary>
internal sealed class TalentChecker(List<BuiltRecord> records, Problems problems)
{
    public void Check()
    {
        var carried = records.Select(record => record.Record).OfType<Hero>().Select(hero => hero.WeaponClass).ToHashSet();
        foreach (var record in records)
        {
            var talents = record.Record switch
            {
                Hero { Talents: { } known } => known.Select(talent => talent.TalentType?.Id),
                Weapon { Talents: { } known } => known.Select(talent => talent.TalentType?.Id),
                _ => [],
            };
            foreach (var id in talents)
                if (id != null && TalentBase.Names.Contains(id)
                    && TalentBase.Create(id, new TalentEventProxy(), TalentBase.TalentOwnerId_Player, true) is SupportTalent support && !carried.Contains(support.WeaponClass))
                    problems.Add(record.GetLine(nameof(Hero.Talents)), $"{record.Id}: {id} supports heroes with {support.WeaponClass}, and there are none");
        }
    }
}
