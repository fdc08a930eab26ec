using Kobura.Engine;
using Kobura.Game.Places.Intro;
using Kobura.Stage.Models;

namespace Kobura.Game.Start;

/// <summary>School and trees behind the first screens, made in the background so that the first frame appears quickly.</summary>
internal sealed class SchoolInView : Component
{
    private static Task<(Model Model, List<PaintedMesh> Meshes)>? _made;

    protected override void OnStart()
    {
        if (_made is { IsCompletedSuccessfully: true })
        {
            Show(Object);
        }
        else
        {
            StartRoutine(Make());
        }
    }

    private IEnumerable<Wait> Make()
    {
        // The first wait ends before the first frame is drawn, so a second one is needed.
        yield return Wait.Frame;
        yield return Wait.Frame;
        _made ??= Task.Run(static () =>
        {
            Trees.Prepare();
            var model = SchoolHill.DrawSchool();
            var meshes = MeshCutter.Cut(model, 500f);
            model.DropSurfaces();
            return (model, meshes);
        });
        yield return Wait.For(_made);
        var view = Object.AddChild("View");
        view.ActiveSelf = false;
        Show(view);
        var arrival = World.Get<Graphics>().Preload(view.AllBelow<MeshRenderer>());
        yield return Wait.Until(() => arrival.IsReady);
        view.ActiveSelf = true;
    }

    private static void Show(SceneObject it)
    {
        var (model, meshes) = _made!.Result;
        ModelObjects.Show(it, meshes);
        ModelObjects.AddThings(it, model);
    }
}
