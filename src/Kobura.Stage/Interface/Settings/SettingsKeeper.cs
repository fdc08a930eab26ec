/*
 * Stands between the settings pages and what they change. Change and Quality act at once, set a
 * flag and restart a delay of one second; when Advance has used it up, Write stores what the flags
 * call for. Dragging a slider therefore ends in one write and not in one for each step.
 */
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.Interface;

/// <summary>Changes settings. Each change takes effect at once and is stored after a pause.</summary>
public sealed class SettingsKeeper(World world)
{
    private const float StoreDelaySeconds = 1f;

    /// <summary>
    /// Seconds until the next write. Zero means that none is waiting.
    /// </summary>
    private float _left;
    private bool _hasChanged;
    private bool _hasNewQuality;

    public World World => world;

    public JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    public Quality Quality
    {
        get => world.Get<Graphics>().Quality;
        set
        {
            world.Get<Graphics>().Quality = value;
            _hasNewQuality = true;
            RestartDelay();
        }
    }

    public void Change(Action<JSONConfig> change)
    {
        change(Config);
        GameSettings.Apply(world, Config);
        _hasChanged = true;
        RestartDelay();
    }

    public void Reset()
    {
        SaveGame.Instance.newJSON.jsonConfig = GameSettings.DefaultsWithProgressOf(Config);
        ForAllEditions.SkipsFirstScreen = false;
        // The config has just been replaced, so an empty change is enough to apply it and to mark
        // it for storing.
        Change(static _ => { });
        // Drops single changes by going back to the level of the same name, or to High if there is
        // none.
        Quality = Quality.Find(Quality.Name) ?? Quality.High;
        Write();
    }

    public void Advance(float seconds)
    {
        // Counts only while time is left, so a delay leads to one write: 0.01 left and 0.02 passed
        // gives -0.01, and Write then sets it to 0.
        if (_left > 0f && (_left -= seconds) <= 0f)
        {
            Write();
        }
    }

    public void Write()
    {
        if (_hasChanged)
        {
            SaveGame.Instance.autoSaveReturn();
        }

        if (_hasNewQuality)
        {
            GameQuality.ApplyAndStore(Quality);
        }

        _hasChanged = _hasNewQuality = false;
        _left = 0f;
    }

    private void RestartDelay() => _left = StoreDelaySeconds;
}
