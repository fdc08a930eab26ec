using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Casts;

/// <summary>Saves the scene that the player is arranging, in case another player breaks it up or the game closes.</summary>
[PartOf(Home.Game)]
public sealed class LastScene : Manager<LastScene>
{
    private const float CheckSeconds = 5f;

    private CastRecord? _saved;
    private float _secondsToCheck;
    private Task _writing = Task.CompletedTask;

    protected override void OnFrame(float seconds)
    {
        _secondsToCheck -= seconds;
        if (_secondsToCheck > 0f || !_writing.IsCompleted)
        {
            return;
        }

        _secondsToCheck = CheckSeconds;

        // When students only leave, the saved scene keeps all of them.
        if (World.Get<Casts>().Unkept is { } scene && !Casts.IsPartOf(scene, _saved))
        {
            (_saved, string name) = (scene, TranslationManager.Instance.Translate("Last scene"));
            _writing = Task.Run(() => new SaveSlots<CastRecord>(CastsMenu.Folder).SaveIfPossible(name, scene));
        }
    }

    protected override void OnDestroy() => _writing.Wait();
}
