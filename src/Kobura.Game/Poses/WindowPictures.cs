using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Poses;

/// <summary>A key that takes a picture of the whole window, even with open screens.</summary>
[PartOf(Home.Game)]
public sealed class WindowPictures : Manager<WindowPictures>
{
    protected override void OnWake()
    {
        base.OnWake();
        World.Input.Pressed += Take;
    }

    protected override void OnDestroy() => World.Input.Pressed -= Take;

    private void Take(Key key)
    {
        if (World.Input.Keys("PictureAll").Contains(key) && World.Interface.Focused is not TextField)
        {
            PhoneCameraManager.Instance.OnClick_TakePictureScreenshotFashion();
        }
    }
}
