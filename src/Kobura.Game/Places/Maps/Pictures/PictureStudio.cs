using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// Gets the pictures of places, one after the other: from the game's folder, or from a world that is made for them
/// beside the game. Without a window there are none.
/// </summary>
public sealed class PictureStudio : WorldSystem
{
    private readonly Queue<(Texture Texture, PlacePicture Picture)> _wanted = [];
    private Task _work = Task.CompletedTask;

    /// <summary>Waits until all places are ready for their picture; the next frame takes it.</summary>
    public void Finish()
    {
        _work.Wait();
        while (_wanted.TryDequeue(out var next))
        {
            Fill(next.Texture, next.Picture, GameState.Storage);
        }
    }

    /// <summary>Fills the texture as soon as there is a picture.</summary>
    internal void Want(Texture texture, PlacePicture picture) => _wanted.Enqueue((texture, picture));

    protected override void OnFrame(float seconds)
    {
        if (_work.IsCompleted && World.Get<Graphics>().HasWindow && _wanted.TryDequeue(out var next))
        {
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

        World.Get<Graphics>().Photograph(picture.Place(texture.Width, texture.Height, taken =>
        {
            texture.Update(taken);
            picture.Leave();
            Task.Run(() => PictureShelf.Keep(picture.Name, taken, storage));
        }));
    }
}
