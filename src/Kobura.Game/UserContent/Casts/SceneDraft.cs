using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Casts;

/// <summary>The scene that the player is arranging and hasn't kept. If the game ends meanwhile, it is among their arranged scenes at the next start.</summary>
[PartOf(Home.Game)]
public sealed class SceneDraft : Manager<SceneDraft>
{
    private const string Folder = "scene-draft", Name = "scene";

    /// <summary>Seconds of work that a power cut can cost.</summary>
    private const float LookEvery = 5f;

    [Listed]
    private static readonly KeptFiles Kept = new(Folder);

    private readonly SaveSlots<CastRecord> _slot = new(Folder);
    private CastRecord? _drafted;
    private float _untilLook;
    private Task _writing = Task.CompletedTask;

    protected override void OnWake()
    {
        base.OnWake();
        if (_slot.Load(Name) is { } scene && scene.IsWhole())
        {
            SpoiltScenes.Keep(World, scene);
            _slot.Delete(Name);
        }
    }

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f || !_writing.IsCompleted)
        {
            return;
        }

        _untilLook = LookEvery;
        var scene = World.Get<Casts>().Unkept;
        if (!Casts.AreSame(scene, _drafted))
        {
            _drafted = scene;
            _writing = Task.Run(() =>
            {
                if (scene is not null)
                {
                    _slot.Keep(Name, scene);
                }
                else
                {
                    PlayerFiles.TryDelete($"{Folder}/{Name}");
                }
            });
        }
    }

    protected override void OnDestroy() => _writing.Wait();
}
