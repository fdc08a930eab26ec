/*
 * Lets the player take or film a portrait for the server and choose the frame around it. Take and
 * Film both end in Upload, while a tap on a tile goes through Preview and is sent only by
 * UseFrame. Two numbers must be kept apart: _savedFrame is the frame that the server is known to
 * have, and _avatar.Frame is the one on view. Preview compares them to set the button, so it has
 * to run again whenever either of them or the won wheel slots change.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Player;
using Kobura.Protocol.Economy;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Accounts;

[Screen("picture")]
[MenuDoor("Your picture", "camera", "How others see you in lists and chats", Order = 20, Group = MenuGroup.You)]
public sealed partial class PictureMenu : SideMenu
{
    private const int PicturePixels = 256;

    private static readonly Dictionary<string, Portrait.Framing> Framings = new()
    {
        ["FACE"] = new(PicturePixels, PicturePixels, 1.02f, 1.2f),
        ["UNIFORM_TOP"] = new(PicturePixels, PicturePixels, 1.9f, 1f),
        ["UNIFORM"] = new(PicturePixels, PicturePixels, 2.8f, 0.78f),
    };

    private int _savedFrame;

    private Transform? Lens => World.Find("StartSceneCamera")?.Transform;

    private Portrait.Framing Framing
    {
        get
        {
            // The story camera's view counts while that camera exists, and this menu's own view
            // otherwise. A name without an entry in the table falls back to "FACE".
            string view = World.Find("CameraManagerStoryMode")?.Get<CameraManagerStoryMode>()?.View ?? View;
            var framing = Framings.GetValueOrDefault(view) ?? Framings[View];
            // Only the near view moves with the player's height, as a tall or small head would
            // otherwise leave such a tight crop.
            return framing == Framings["FACE"] ? framing with { Eye = framing.Eye + CameraManagerStoryMode.HeadMetresAboveAverage(World) } : framing;
        }
    }

    protected override string Title => "Your picture";

    protected override string Icon => "picture";

    protected override string View => "FACE";

    protected override IReadOnlyList<(string View, string Icon, string Tip)> Views =>
        [("FACE", "smile", "Near"), ("UNIFORM_TOP", "person", "Half"), ("UNIFORM", "pose", "Whole")];

    protected override void OnBuilt()
    {
        (_take.Clicked, _film.Clicked) = (Take, Film);
        _use.Clicked = UseFrame;
        ShowFrames();
        // Both frame numbers are still 0 here, so the button for using a frame starts disabled
        // until a reply or a tap changes that.
        Preview(0);
        // This reply and the one for the picture can come in either order, so each of them
        // rebuilds the tiles and previews again from the state at that time.
        WebApi.Ask(this, "getSpins", null, slots =>
        {
            if (PlayerProgress.TakeWheels(slots))
            {
                ShowFrames();
                Preview(_avatar.Frame);
            }
        });
        // After a failure the shown picture stays and the saved frame counts as 0. An answer
        // without a picture also keeps the shown one, but its frame number is used.
        PlayerPicture.Load(this, came =>
        {
            (_avatar.Picture, _savedFrame) = (came?.Picture ?? _avatar.Picture, came?.Frame ?? 0);
            ShowFrames();
            Preview(_savedFrame);
        });
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (_use.Enabled)
        {
            Interface.Notice("You didn't take the new frame, so the old one stays.");
        }
    }

    /// <summary>
    /// A frame is locked only if a wheel slot gives it and that slot isn't won. The saved frame is
    /// exempt, so it stays usable even if the slots are not known yet.
    /// </summary>
    private bool IsLocked(int frame) => frame != _savedFrame && WheelSlot.OfFrame(frame) is { } slot && !Wheels.Has(slot.Number);

    /// <summary>
    /// No frame comes first, then the saved one, then those won at the wheel, then the rest. The
    /// sort is stable, so numbers rise within each group: with 7 saved and 3 and 9 won, the list
    /// begins 0, 7, 3, 9, 1, 2. Frames that belong to no slot are in the last group too, though
    /// they aren't locked.
    /// </summary>
    private void ShowFrames() => _frames.Show(
        [.. Enumerable.Range(0, AvatarFrames.Count + 1)
            .OrderBy(f => f == 0 ? 0 : f == _savedFrame ? 1 : WheelSlot.OfFrame(f) is { } slot && Wheels.Has(slot.Number) ? 2 : 3)], FrameTile);

    private void Preview(int frame)
    {
        _avatar.Frame = frame;
        _use.Enabled = frame != _savedFrame && !IsLocked(frame);
        _use.Text = IsLocked(frame) ? "Win it at the wheel" : frame == 0 ? "Use no frame" : $"Use frame {frame}";
        foreach (var tile in _frames.Children.OfType<Button>())
        {
            tile.Selected = tile.Name == TileName(frame);
        }
    }

    private void Take()
    {
        // Blocks both buttons until Upload runs, which must therefore be called after a failure as
        // well.
        _shots.Enabled = false;
        StartRoutine(Portrait.Take(World, Framing, Upload, Lens));
    }

    private void Film()
    {
        if (Avatar.Own(World)?.Object.Get<Person>() is { } avatar)
        {
            _shots.Enabled = false;
            StartRoutine(MovingPicture.Take(avatar, Framing, Lens, Upload));
        }
    }

    /// <summary>
    /// Receives null if no picture or film came about. The buttons are enabled before that check,
    /// so the player can try again.
    /// </summary>
    private void Upload(byte[]? file)
    {
        _shots.Enabled = true;
        if (file is null)
        {
            Interface.Notice("The picture could not be taken", Roles.Failure);
            return;
        }

        string idle = SaveGame.Instance.newJSON.jsonConfig.myIdle.ToString(CultureInfo.InvariantCulture);
        this.Send("uploadAvatar", _shots, _ =>
        {
            // The new picture appears only once the server has answered. The tiles show it inside
            // their frames, so they are refreshed too.
            _avatar.Picture = Portrait.Read(file);
            _frames.Refresh();
            Tell(AllStaticMemberVariable.IS_ADMIN || AllStaticMemberVariable.IS_MOD ? "Successfully uploaded!"
                : "Your friends see it now, and others once a moderator has let it pass");
        }, [new("avatarbase64", Convert.ToBase64String(file)), new("idle", idle)]);
    }

    private void UseFrame()
    {
        // The number is kept from before the request, as the player can tap other tiles meanwhile.
        // If 5 is sent and 8 is tapped, 5 becomes the saved frame and the button then offers 8.
        int frame = _avatar.Frame;
        this.Send("uploadAvatarFrame", _use, reply =>
        {
            _savedFrame = frame;
            Preview(_avatar.Frame);
            Tell(reply.Message);
            AdsEngine.ShowAd();
        }, [new("frameNo", frame.ToString(CultureInfo.InvariantCulture))]);
    }

    private void Tell(string success)
    {
        AudioManagerArchive.Instance.playAudioSucess();
        Interface.Notice(success, Roles.Success);
    }
}
