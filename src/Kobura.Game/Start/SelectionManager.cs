/*
 * Starts the edition that the player picks: every button of the screen ends in Play, which marks
 * the button, begins the start and remembers the choice.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Start;

[Screen("edition-selection")]
public sealed partial class SelectionManager : Screen
{
    /// <summary>
    /// Set by the first press and not reset here, so a second press on another button can't begin a
    /// second edition.
    /// </summary>
    private bool _clicked;

    public void OnClick_Play_QZ() => Play(AllStaticMemberVariable.GAME_SET.QZ, _qz);

    public void OnClick_Play_WM() => Play(AllStaticMemberVariable.GAME_SET.KX, _kx);

    protected override void OnBack() { }

    private void Play(AllStaticMemberVariable.GAME_SET edition, Button pressed)
    {
        if (_clicked)
        {
            return;
        }

        _clicked = true;
        AudioManagerArchive.Instance.playAudioLightHighPitch();
        pressed.Enabled = false;
        pressed.Find<Label>("title")!.Text = "Loading ...";
        EditionStart.Begin(World, edition);
        ForAllEditions.SetLastPlayed(edition);
    }
}
