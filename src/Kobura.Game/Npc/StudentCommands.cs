/*
 * Offers the same orders in two menus. Rows lets the player give one to a single student at once,
 * while QuickOrderRows stores one in the dialogue reader's QuickCommand, where null stands for
 * talking. Both take their orders from Known, which leaves out those that are still locked.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

internal static class StudentCommands
{
    [Listed]
    private static readonly StudentCommand[] Usual =
    [
        new("Come with me", "friend", static girl => Functions.AIShouldFollowPlayerLogic(girl))
        {
            // True only if she follows the player's own avatar; following somebody else, or
            // nobody, leaves the order open.
            IsAlreadyDone = static girl => Engagements.Of(girl).Find(Favours.Follows) is { With: { } leader } && leader == Avatar.Own(girl.World)?.Object,
        },
        new("Stay here", "stop", static girl => Functions.AIShouldStopFollowPlayerLogic(girl)),
        new("Sit down", "sit", LetSit),
        new("Pose for a picture", "camera", static girl => girl.Get<Mind>()?.PoseForPicture()),
    ];

    private static DialogueReader? Reader => UIOptions.Instance.mainCamera1?.Object.Get<DialogueReader>();

    private static MyLuaFunctions Functions => DialogueManager.Instance.Object.Get<MyLuaFunctions>()!;

    /// <summary>
    /// Where runs again for each menu, so an order appears as soon as it is unlocked.
    /// </summary>
    private static IEnumerable<StudentCommand> Known => Doors.All<StudentCommand>().Where(static c => c.IsUnlocked());

    /// <summary>
    /// A student who has fallen over gets no rows at all, not even Talk.
    /// </summary>
    [MenuRows("STUDENT")]
    private static IEnumerable<ActionRow> Rows(SceneObject girl) =>
        FallingOver.IsDown(girl) ? [] : [new("Talk", () => Reader?.TalkTo(girl), "chat"), .. Known.Select(a => new ActionRow(a.Text, () => a.Act(girl), a.Icon))];

    [MenuRows("EXAMINE", "V2")]
    private static IEnumerable<ActionRow> QuickOrderRows() =>
        [Choice("Talk", "chat", null), .. Known.Select(static a => Choice(a.Text, a.Icon, a))];

    /// <summary>
    /// The check mark is decided when the row is made, so it shows the choice from before the
    /// click. With a null action it marks Talk while no order is set.
    /// </summary>
    private static ActionRow Choice(string text, string icon, StudentCommand? action) => new(
        text,
        () =>
        {
            Reader?.QuickCommand = action;
            // Only an order needs the notice, which also tells the way back to talking.
            if (action is not null)
            {
                GameState.World.Interface.Notice(
                    $"{Controls.Hint(GameState.World.Input, "Use")} now asks everybody: {TranslationManager.Instance.Translate(text)}. To talk again: Nearby, Ask people, Talk");
            }

            ActionMenu.Instance.CloseList();
        },
        Reader?.QuickCommand == action ? "check" : icon);

    private static void LetSit(SceneObject girl)
    {
        // Asked first, so that the player learns why nobody sits down.
        if (Functions.IsNextChairCloseEnoughLogic(girl))
        {
            Functions.AIShouldSitDownLogic(girl);
        }
        else
        {
            girl.World.Interface.Notice("No chair is close enough");
        }
    }
}
