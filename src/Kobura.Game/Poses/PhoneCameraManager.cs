/*
 * Takes pictures, either of a camera's view or of the whole window, and stores them in the album.
 * Take renders a view through a temporary camera, while the window is photographed by Graphics,
 * which calls back. Both ways end in Keep, which writes the file, then lists it in the save game
 * and, for a story spot, records the progress. The work runs in routines, since rendering and
 * writing take several frames.
 */
using Kobura.Engine;
using Kobura.Game.Minigames;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Game.Story.Photos;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

public sealed class PhoneCameraManager : Manager<PhoneCameraManager>
{
    private const float PictureTimeoutSeconds = 3f;

    private const string ScreenshotCaption = "Screenshot";

    private const string InAlbum = "It is in your album: Photos";

    private const int DelaySeconds = 7;

    private const float MenuListCloseSeconds = 0.5f;

    /// <summary>
    /// Pictures numbered but not yet in the save game. With 12 photos listed, a first shot gets 12
    /// and a second 13, even if the first is still being written.
    /// </summary>
    private int _picturesBeingSaved;
    private bool _isCountingDown;

    public void OnClick_TakePictureScreenshot()
    {
        if (UIOptions.Instance.mainCamera1 is { } view)
        {
            StartRoutine(Take(view));
        }
    }

    public void TakePictureOf(string name)
    {
        if (UIOptions.Instance.mainCamera1 is { } view)
        {
            StartRoutine(Take(view, name: name));
        }
    }

    public void TakePicture(Camera view) => StartRoutine(Take(view, InAlbum));

    /// <summary>Takes a picture of the whole window with buttons and texts.</summary>
    public void OnClick_TakePictureScreenshotFashion()
    {
        AudioManagerArchive.Instance.playCameraShutter();
        // The picture comes later through this callback, and only then does Keep start.
        World.Get<Graphics>().WindowPhotographed = picture => StartRoutine(Keep(picture, ScreenshotCaption, null, InAlbum));
    }

    /// <summary>Takes a picture of the whole window, but without short messages.</summary>
    public void OnClick_TakePictureScreenshotInventory() => StartRoutine(TakeWindow());

    public void OnClick_TakePictureScreenshotWithDelay(bool withButtons = false)
    {
        // A second press during the countdown is ignored.
        if (!_isCountingDown)
        {
            StartRoutine(CountDown(withButtons ? OnClick_TakePictureScreenshotInventory : OnClick_TakePictureScreenshot));
        }
    }

    private IEnumerable<Wait> TakeWindow()
    {
        // Gives the menu list time to close, or it would be in the picture.
        yield return Wait.RealSeconds(MenuListCloseSeconds);
        MotionTextManager.Instance.destroyAllMotionTexts();
        // The destroyed messages need a frame to vanish from the window.
        yield return Wait.Frame;
        OnClick_TakePictureScreenshotFashion();
    }

    private IEnumerable<Wait> CountDown(Action take)
    {
        _isCountingDown = true;
        World.Interface.Notice($"Picture in {DelaySeconds} seconds");
        for (int left = DelaySeconds; left > 0; left--)
        {
            AudioManagerArchive.Instance.playAudioClickVW();
            yield return Wait.RealSeconds(1f);
        }

        // Cleared before the picture is taken, so a new countdown can start from here on.
        _isCountingDown = false;
        take();
    }

    private IEnumerable<Wait> Take(Camera view, string told = "", string name = "")
    {
        // Ends before the shutter sounds if the player's own round lets them see nothing.
        if (World.First<GameField>()?.OwnRound?.SeesNothing == true)
        {
            World.Interface.Notice("No picture could be taken", Roles.Failure);
            yield break;
        }

        AudioManagerArchive.Instance.playCameraShutter();
        var focus = World.Interface.Screen<PhotoFocus>();
        // Read before the wait below, so spot and missing reason belong to the moment of the shot,
        // even if the focus changes until the picture arrives.
        var (spot, lack) = (focus?.Spot, focus?.MissingPhotoReason(view) ?? "");
        // A given name wins, then the caption of the spot. Without either, phone mode gives "No
        // Info", which the album shows as "Photo", and other modes give "Screenshot".
        string caption = name.Length > 0 ? name : spot?.Caption ?? (World.Interface.Screen<MapHud>() is { Mode: HudMode.Phone } ? PhotoAlbum.NoSubjectCaption : ScreenshotCaption);
        Picture? picture = null;
        var size = World.Interface.PixelSize;
        var eye = World.Create("Photo");
        eye.Transform.SetPositionAndRotation(view.Transform.Position, view.Transform.Rotation);
        // Copies the view's lens into a camera with its own texture, as large as the window in
        // pixels; the view itself stays unchanged.
        eye.Add<Camera>(c =>
        {
            (c.FieldOfView, c.NearMetres, c.Order) = (view.FieldOfView, view.NearMetres, view.Order - 1);
            c.Target = new Texture((int)size.X, (int)size.Y, "photo");
            c.Photographed = taken => picture = taken;
        });
        // Without this limit the routine would wait forever for a picture that never comes.
        double end = World.Time.RealNow + PictureTimeoutSeconds;
        yield return Wait.Until(() => picture is not null || World.Time.RealNow > end);
        // Comes before the check for null, so the temporary object also goes after a timeout.
        eye.Destroy();
        if (picture is null)
        {
            World.Interface.Notice("No picture could be taken", Roles.Failure);
            yield break;
        }

        World.Interface.Screen<MapHud>()?.ShowPicture(new Texture(picture, "photo") { OnlyShown = true }.Prepare());
        if (lack.Length > 0)
        {
            World.Interface.Notice(lack);
        }

        // Passes on the waits of Keep, so this routine ends only when the picture is stored or has
        // failed.
        foreach (var wait in Keep(picture, caption, spot, told))
        {
            yield return wait;
        }
    }

    private IEnumerable<Wait> Keep(Picture picture, string caption, PhotoSpot? spot, string told = "")
    {
        // Two quick shots need different numbers, even before the first is saved.
        int number = SaveGame.Instance.newJSON.jsonPossession.miyanesTakenPictures.Count + _picturesBeingSaved++;
        var kept = PhotoAlbum.Keep(picture, caption, number);
        yield return Wait.For(kept);
        // Must wait for the task, which encodes the file from these pixels.
        picture.RecyclePixels();
        // No wait lies between this and the listing below, so no other shot can see the photo
        // counted twice or not at all.
        _picturesBeingSaved--;
        if (kept is { IsCompletedSuccessfully: true, Result: var (name, hash) })
        {
            SaveGame.Instance.addTakenPictures(name);
            SaveGame.Instance.addTakenPicturesHash(name, hash);
            if (told.Length > 0)
            {
                World.Interface.Notice(told, Roles.Success);
            }

            // Progress needs a stored photo: after a failed write, neither the archive nor the
            // quest changes. Changed comes last, when archive, saved progress and the object's own
            // reaction are done.
            if (spot is not null)
            {
                SaveGame.Instance.savenNewArchivePhoto(spot.Id, spot.Caption);
                QuestManager.Instance.saveStoryModeProgress();
                World.Find(spot.ObjectName)?.Get<Photogenic>()?.Photographed?.Invoke();
                QuestManager.Instance.Changed?.Invoke();
            }
        }
        else
        {
            World.Interface.Notice("This machine could not store the picture", Roles.Failure);
        }
    }
}
