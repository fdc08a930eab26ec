using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Poses;

/// <summary>Takes pictures of what the player sees, without buttons and texts, and keeps them in the folder "pictures".</summary>
public sealed class PhoneCameraManager : Manager<PhoneCameraManager>
{
    private const string Folder = "pictures";

    /// <summary>Seconds after which there will be no picture, as without a window.</summary>
    private const float Patience = 3f;

    private bool _isBusy;

    /// <summary>Keeps the present view; does nothing while another picture is being taken.</summary>
    public void OnClick_TakePictureScreenshot()
    {
        if (!_isBusy && UIOptions.Instance.mainCamera1 is { } view)
        {
            StartRoutine(Take(view));
        }
    }

    private IEnumerable<Wait> Take(Camera view)
    {
        _isBusy = true;
        AudioManagerArchive.Instance.playCameraShutter();
        Picture? picture = null;
        var size = World.Interface.Pixels;
        var eye = World.Create("Photo");
        eye.Transform.SetPositionAndRotation(view.Transform.Position, view.Transform.Rotation);
        eye.Add<Camera>(c =>
        {
            (c.FieldOfView, c.Near, c.Order) = (view.FieldOfView, view.Near, view.Order - 1);
            c.Target = new Texture((int)size.X, (int)size.Y, "photo");
            c.Photographed = taken => picture = taken;
        });
        double end = World.Time.RealNow + Patience;
        yield return Wait.Until(() => picture is not null || World.Time.RealNow > end);
        eye.Destroy();
        _isBusy = false;
        if (picture is null)
        {
            World.Interface.Notice("No picture could be taken", Roles.Failure);
            yield break;
        }

        string name = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH.mm.ss}.png");
        var kept = Task.Run(() => GameState.Storage.WriteBytes($"{Folder}/{name}", PictureFiles.EncodePng(picture)));
        World.Interface.Screen<MapHud>()?.ShowPicture(new Texture(picture, name));
        yield return Wait.For(kept);
        if (kept.IsCompletedSuccessfully)
        {
            SaveGame.Instance.addTakenPictures(name);
        }
        else
        {
            World.Interface.Notice("This machine could not store the picture", Roles.Failure);
        }
    }
}
