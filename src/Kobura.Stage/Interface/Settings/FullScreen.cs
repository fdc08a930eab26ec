using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.Interface;

/// <summary>Remembers for the next start whether the window fills the screen. The player changes that in the settings or with F11.</summary>
[PartOf(Home.Game)]
public sealed class FullScreen : Manager<FullScreen>
{
    private bool _wasFull;

    protected override void OnFrame(float seconds)
    {
        bool isFull = World.Get<Graphics>().IsFullScreen;
        if (isFull != _wasFull)
        {
            SaveGame.Instance.newJSON.jsonConfig.FULL_SCREEN = _wasFull = isFull;
            SaveGame.Instance.autoSaveReturn();
        }
    }
}
