using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Casts;

/// <summary>Saves the scene that the player is arranging, as other players or the end of the game can end it at any time.</summary>
[PartOf(Home.Game)]
public sealed class LastScene : Manager<LastScene>
{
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

        // A scene that some of its students have left doesn't replace the whole one.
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
