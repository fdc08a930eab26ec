using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Combat;

/// <summary>Turns the action menu to its page for play fights, and back to peace, by one key.</summary>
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
            ActionMenu.Instance.Enter(ActionMenu.Instance.Page.Key == Page ? ActionMenu.First : Page);
        }
    }
}
