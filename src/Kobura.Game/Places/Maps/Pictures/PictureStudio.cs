/*
 * Fills textures with pictures of places, from stored files where the size fits and otherwise by
 * photographing a world built for the purpose. Request only queues; OnFrame later picks one entry
 * and runs Fill on a background task, while Finish works through the queue on the caller's thread.
 * Prepare does without a texture and only gets a picture stored. IsFree turns true again once the
 * task, the queue and the prepared name are all cleared, so callers wait for it between two calls
 * of Prepare.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places.Maps;

/// <summary>Loads pictures of places from the game's folder, or renders them in a separate world.</summary>
public sealed class PictureStudio : WorldSystem
{
    private const double OutOfViewSeconds = 0.5d;

    private readonly List<(Texture Texture, PlacePicture Picture, long Frame)> _wanted = [];
    private Task _work = Task.CompletedTask;

    /// <summary>
    /// Keeps the name of the picture being prepared until the attempt to store it is over, so that
    /// OnFrame leaves a request for the same picture queued and can then load the file instead of
    /// rendering twice.
    /// </summary>
    private volatile string? _preparedName;

    private volatile bool _isRendering;

    public bool IsFree => _work.IsCompleted && _wanted.Count == 0 && _preparedName is null;

    /// <summary>Loads the requested pictures that are stored, and queues the others for rendering.</summary>
    public void Finish()
    {
        _work.Wait();
        foreach (var (texture, picture, _) in _wanted)
        {
            Fill(texture, picture, GameState.Storage);
        }

        _wanted.Clear();
    }

    internal void Request(Texture texture, PlacePicture picture) => _wanted.Add((texture, picture, World.Time.Frame));

    internal void Prepare(PlacePicture picture, int width = PlacePicture.Width, int height = PlacePicture.Height)
    {
        var storage = GameState.Storage;
        _preparedName = picture.Name;
        _work = Task.Run(() =>
        {
            if (PictureShelf.Has(picture.Name, storage))
            {
                _preparedName = null;
                return;
            }

            Photograph(picture, width, height, storage, static _ => { });
        });
    }

    protected override void OnFrame(float seconds)
    {
        World.Get<Graphics>().ExpectsPhotographs = _isRendering || !IsFree;
        if (!_work.IsCompleted || !World.Get<Graphics>().HasWindow || _wanted.Count == 0)
        {
            return;
        }

        double now = World.Time.RealNow;
        // True sorts above false, so a texture missed within the last half second wins, then the
        // newest request: one missed 0.2 s ago and queued on frame 10 beats one missed 3 s ago
        // from frame 50.
        var next = _wanted.MaxBy(w => (now - w.Texture.MissedAtRealSeconds < OutOfViewSeconds, w.Frame));
        if (next.Picture.Name != _preparedName)
        {
            _wanted.Remove(next);
            var storage = GameState.Storage;
            _work = Task.Run(() => Fill(next.Texture, next.Picture, storage));
        }
    }

    private void Fill(Texture texture, PlacePicture picture, PrivateStorage storage)
    {
        if (PictureShelf.Find(picture.Name, storage) is { } kept && (kept.Width, kept.Height) == (texture.Width, texture.Height))
        {
            texture.Update(kept);
            return;
        }

        Photograph(picture, texture.Width, texture.Height, storage, texture.Update);
    }

    private void Photograph(PlacePicture picture, int width, int height, PrivateStorage storage, Action<Picture> show)
    {
        _isRendering = true;
        World.Get<Graphics>().Photograph(picture.CreateWorld(width, height, taken =>
        {
            _isRendering = false;
            show(taken);
            picture.FreeModels();
            Task.Run(() =>
            {
                PictureShelf.Keep(picture.Name, taken, storage);
                if (_preparedName == picture.Name)
                {
                    _preparedName = null;
                }
            });
        }), canWait: true);
    }
}
