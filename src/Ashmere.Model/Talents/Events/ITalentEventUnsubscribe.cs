/*
 * Lets TalentEventProxy keep events with different handler types in one list.
 */
namespace Ashmere.Model;

public interface ITalentEventUnsubscribe
{
    void Unsubscribe(TalentBase talent);
}
