using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Island;

public sealed class SkillQueue(JSONConfig.FightingProgress kept)
{
    private readonly List<char> _waiting = [.. kept.skills.Where(static s => FightSkill.All.Any(f => f.Letter == s))];

    public IReadOnlyList<char> Waiting => _waiting;

    /// <summary>A, E and F are free; the others are bought in the order of their letters.</summary>
    public static bool IsOpen(char skill, int bought) => skill is 'A' or > 'D' || skill - 'A' <= bought;

    /// <summary>Gives the reason if the skill can't be added, otherwise an empty text.</summary>
    /// <param name="more">Number of additional places in the queue.</param>
    public string Add(char skill, int bought, int more)
    {
        if (!IsOpen(skill, bought))
        {
            return $"The skill \"{TranslationManager.Instance.Translate(FightSkill.All.First(s => s.Letter == skill).Name)}\" comes from the shop";
        }

        if (_waiting.Count > more)
        {
            return "The special blow is full. \"Choose the skills anew\" empties it";
        }

        if (_waiting.Count > 0 && _waiting[^1] == skill)
        {
            return "Not the same skill twice in a row";
        }

        _waiting.Add(skill);
        Keep();
        return "";
    }

    public void Clear()
    {
        _waiting.Clear();
        Keep();
    }

    /// <summary>Removes the next skill and gives its blows, as indexes in <see cref="SwordBlow.All"/>.</summary>
    public IEnumerable<int> Take(bool isBig)
    {
        int[] blows = FightSkill.All.First(s => s.Letter == _waiting[0]).Blows;
        _waiting.RemoveAt(0);
        Keep();
        return blows.Select(b => b > 0 ? SwordBlow.SpecialIndex(isBig, b) : SwordBlow.UsualIndex(isBig, -b - 1));
    }

    private void Keep() => kept.skills = string.Concat(_waiting);
}
