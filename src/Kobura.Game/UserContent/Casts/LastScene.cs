using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Casts;

/// <summary>
/// Saves the scene that the player is arranging as their last scene. Other players can end the scene, and the game can end at any time.
/// </summary>
[PartOf(Home.Game)]
public sealed class LastScene : Manager<LastScene>
{
    /// <summary>Seconds between two checks whether to save.</summary>
    private const float LookEvery = 5f;

    private CastRecord? _kept;
    private float _untilLook;
    private Task _writing = Task.CompletedTask;

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f || !_writing.IsCompleted)
        {
            return;
        }

        _untilLook = LookEvery;

        // Keep the whole scene when the player takes only some of its students along.
        if (World.Get<Casts>().Unkept is { } scene && !Casts.AreSame(scene, _kept) && !IsPartOf(scene, _kept))
        {
            (_kept, string name) = (scene, TranslationManager.Instance.Say("Last scene"));
            _writing = Task.Run(() => new SaveSlots<CastRecord>(CastsMenu.Folder).Keep(name, scene));
        }
    }

    protected override void OnDestroy() => _writing.Wait();

    private static bool IsPartOf(CastRecord scene, CastRecord? whole) =>
        whole is not null && scene.jsonJSONSaveNPCs.Count < whole.jsonJSONSaveNPCs.Count
        && scene.jsonJSONSaveNPCs.TrueForAll(g => whole.jsonJSONSaveNPCs.Exists(w => w.key == g.key));
}
