using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// Gets the pictures of places, one after the other: from the game's folder, or from a world that is made for them
/// beside the game. Those in view come first, then what was asked for last, as those of an earlier menu may not be seen any more. Without a window there are none.
/// </summary>
public sealed class PictureStudio : WorldSystem
{
    // Seconds after which a picture counts as out of view.
    private const double Glance = 0.5d;

    private readonly List<(Texture Texture, PlacePicture Picture, long Frame)> _wanted = [];
    private Task _work = Task.CompletedTask;

    // Name of the picture that is being taken for the game's folder only.
    private volatile string? _ahead;

    // The window draws it now.
    private volatile bool _isTaken;

    /// <summary>Whether no picture is awaited.</summary>
    public bool IsFree => _work.IsCompleted && _wanted.Count == 0 && _ahead is null;

    /// <summary>Waits until all places are ready for their picture; the next frame takes it.</summary>
    public void Finish()
    {
        _work.Wait();
        foreach (var (texture, picture, _) in _wanted)
        {
            Fill(texture, picture, GameState.Storage);
        }

        _wanted.Clear();
    }

    /// <summary>Fills the texture as soon as there is a picture.</summary>
    internal void Want(Texture texture, PlacePicture picture) => _wanted.Add((texture, picture, World.Time.Frame));

    /// <summary>Has a picture ready in the game's folder before anybody wants it.</summary>
    internal void TakeAhead(PlacePicture picture, int width = PlacePicture.Width, int height = PlacePicture.Height)
    {
        var storage = GameState.Storage;
        _ahead = picture.Name;
        _work = Task.Run(() =>
        {
            if (PictureShelf.Has(picture.Name, storage))
            {
                _ahead = null;
                return;
            }

            Photograph(picture, width, height, storage, static _ => { });
        });
    }

    protected override void OnFrame(float seconds)
    {
        World.Get<Graphics>().ExpectsPhotographs = _isTaken || !IsFree;
        if (!_work.IsCompleted || !World.Get<Graphics>().HasWindow || _wanted.Count == 0)
        {
            return;
        }

        double now = World.Time.RealNow;
        var next = _wanted.MaxBy(w => (now - w.Texture.SeenAt < Glance, w.Frame));
        if (next.Picture.Name != _ahead)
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
        _isTaken = true;
        World.Get<Graphics>().Photograph(picture.Place(width, height, taken =>
        {
            _isTaken = false;
            show(taken);
            picture.Leave();
            Task.Run(() =>
            {
                PictureShelf.Keep(picture.Name, taken, storage);
                if (_ahead == picture.Name)
                {
                    _ahead = null;
                }
            });
        }), canWait: true);
    }
}
