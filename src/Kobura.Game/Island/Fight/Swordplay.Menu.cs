/*
 * Fills the pages of the fight menu with skills, potions and island actions. The rows keep no
 * state and pass clicks on: skills go to the queue that the special blow empties, potions to
 * Drink, and the rest to AutoFight and Invasion.
 */
using System.Globalization;
using Kobura.Game.Player;
using Kobura.Stage.Audio;

namespace Kobura.Game.Island;

public sealed partial class Swordplay
{
    private void Choose(FightSkill skill)
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        // Add answers with a reason when it refuses the skill; null or an empty text counts as
        // accepted.
        if (Skills.Add(skill.Letter, Account?.vw_limit_skills ?? 0, Account?.vw_limit_stack ?? 0) is { Length: > 0 } refusal)
        {
            Tell(refusal);
        }
        else if (!Limit.IsReady)
        {
            Tell("It comes with your special blow, once that is charged");
        }
    }

    private void ChooseAnew()
    {
        // The message depends on Waiting, so it is chosen before Clear empties the queue.
        Tell(Skills.Waiting.Count > 0 ? "Choose what the special blow does" : "Nothing is chosen yet");
        Skills.Clear();
    }

    [MenuRows(Page, "V2")]
    private IReadOnlyList<ActionRow> SkillRows() =>
    [
        .. FightSkill.All.Select(s => new ActionRow(s.Name, () => Choose(s), SkillQueue.IsOpen(s.Letter, Account?.vw_limit_skills ?? 0) ? "sword" : "lock")
        {
            IsTicked = () => Skills.Waiting.Contains(s.Letter), Tip = s.Tells,
        }),
        new("Choose the skills anew", ChooseAnew, "undo"),
    ];

    /// <summary>
    /// The amount beside each potion is read when the rows are built, not each time it is drawn.
    /// </summary>
    [MenuRows(Page, "V3")]
    private IReadOnlyList<ActionRow> PotionRows() =>
    [
        .. Potions.Select(potion => new ActionRow(
            potion.Description,
            () =>
            {
                ActionMenu.Instance.CloseList();
                Drink(potion);
            },
            potion.Icon,
            Left(potion).ToString(CultureInfo.CurrentCulture))),
    ];

    [MenuRows(Page, "V4")]
    private IReadOnlyList<ActionRow> IslandRows() =>
    [
        new("Fight automatically", () =>
        {
            ActionMenu.Instance.CloseList();
            Object.Get<AutoFight>()?.Toggle();
        }, "refresh")
        {
            IsTicked = () => Object.Get<AutoFight>() is { IsOn: true },
        },
        new("Call one more monster", () => World.First<Invasion>()?.CallOne(), "plus"),
    ];
}
