using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.Interface;

/// <summary>Remembers for the next start whether the window fills the screen. The player changes that in the settings or with F11.</summary>
[PartOf(Home.Game)]
public sealed class FullScreen : Manager<FullScreen>
{
    protected override void OnFrame(float seconds)
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        if (config.FULL_SCREEN != World.Get<Graphics>().IsFullScreen)
        {
            config.FULL_SCREEN = !config.FULL_SCREEN;
            SaveGame.Instance.autoSaveReturn();
        }
    }
}
