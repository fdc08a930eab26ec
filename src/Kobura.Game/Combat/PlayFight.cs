/*
 * Opens the menu page for play fights, either by a key or by the Sparring row that is offered for
 * a person. Both ways end in OpenPage, which refuses with a message while the avatar swims or
 * while its posture is barred, unless it is sitting.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

/// <summary>Switches the action menu between its page for play fights and its first page.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class PlayFight : AvatarPart
{
    private const string Key = "PlayFight", Page = "UTIL_LVL2_FIGHT";

    protected override void OnFrame(float seconds)
    {
        if (!World.Input.WasPressed(Key) || !Engagements.Can(Bars.View) || !ActionMenu.Exists)
        {
            return;
        }

        AudioManagerArchive.Instance.playAudioClick();
        // A second press leads back to the first page, and OpenPage applies the same refusals to
        // that way too.
        OpenPage(ActionMenu.Instance.Page.Key == Page ? ActionMenu.UsualPage : Page);
    }

    [MenuRows("PLAYER", Order = 6)]
    private IReadOnlyList<ActionRow> Rows(SceneObject who) =>
    [
        new("Sparring", () =>
        {
            ActionMenu.Instance.CloseList();
            OpenPage(Page);
        }, "target"),
    ];

    private void OpenPage(string page)
    {
        if (Body.m_Swimming)
        {
            Tell("You must stop swimming");
        }
        else if (!Engagements.Can(Bars.Posture) && !Body.isSitting())
        {
            Tell("Get off first");
        }
        else
        {
            ActionMenu.Instance.Enter(page);
        }
    }
}
