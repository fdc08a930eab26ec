/*
 * Decides which pictures the frames of a map get, and in which size. Four times a second
 * ChooseSizes ranks the wanted photos by distance and updates the entries in _hung. OnFrame then
 * fills entries from the picture cache and hands the pictures to the frames. Beside it, a routine
 * asks again about shared photos and drops their entries when the check calls back.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

/// <summary>Loads the photos in all frames of a map: the nearest in full size, others small, and the most distant not at all.</summary>
public sealed class HungPhotos : WorldSystem
{
    private const int MostFullPhotos = 40, MostSmallPhotos = 300;

    /// <summary>
    /// Ranks beyond the limit at which a photo already in full size may stay so; see ChooseSizes.
    /// </summary>
    private const int SpareFullPhotos = 8;

    private const float CheckSeconds = 0.25f;

    private const float FrameAspect = 16f / 9f;

    // By the keys of the pictures in full size.
    private readonly Dictionary<string, Hung> _hung = [];
    private float _secondsUntilCheck;

    protected override void OnAdded() => World.Routines.Start(ForgetRemovedPhotos());

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        // Frames are refreshed at each check and also as soon as a picture arrives. The checks are
        // needed for a frame whose photo changed: it goes empty at once, although the new picture
        // may already be loaded for another frame.
        bool hasNew = _secondsUntilCheck <= 0f;
        if (hasNew)
        {
            _secondsUntilCheck = CheckSeconds;
            ChooseSizes(World.Get<Graphics>().Eye ?? default);
        }

        foreach (var hung in _hung.Values)
        {
            if (!hung.IsLoaded && World.Get<PictureCache>().Find(hung.Source, out _) is { } texture)
            {
                (hung.Picture, hung.IsLoaded, hasNew) = (CropToFrame(texture), true, true);
            }
        }

        if (hasNew)
        {
            foreach (FramedPhoto frame in World.Live<FramedPhoto>())
            {
                frame.Show(frame.Wanted is { } photo ? _hung.GetValueOrDefault(photo.Whole.Key)?.Picture : null);
            }
        }
    }

    private IEnumerable<Wait> ForgetRemovedPhotos()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SharedFiles.AnswerLifetimeSeconds);
            foreach (long photo in World.All<FramedPhoto>().Select(static f => f.Photo).Distinct())
            {
                string id = photo.ToString(CultureInfo.InvariantCulture), key = World.Get<SharedPhotos>().Whole(id).Key;
                // Photos without a picture yet are not asked about.
                if (_hung.GetValueOrDefault(key)?.Picture is not null)
                {
                    // If a frame still wants the photo, the next ChooseSizes makes a new entry
                    // without a picture.
                    yield return Wait.Run(World.Get<SharedPhotos>().Check(id, () => _hung.Remove(key)));
                }
            }
        }
    }

    private void ChooseSizes(Vector3 eye)
    {
        // Sorting comes before DistinctBy, which keeps the first of equal keys, so a photo in
        // several frames counts once, at its nearest frame.
        var photos = World.Live<FramedPhoto>().Where(static f => ((FramedPhoto)f).Wanted is not null).OrderBy(f => Vector3.DistanceSquared(f.Transform.Position, eye))
            .Select(static f => ((FramedPhoto)f).Wanted!.Value).DistinctBy(static p => p.Whole.Key).Take(MostFullPhotos + MostSmallPhotos).ToArray();
        foreach (string gone in _hung.Keys.Except(photos.Select(static p => p.Whole.Key)).ToArray())
        {
            _hung.Remove(gone);
        }

        for (int i = 0; i < photos.Length; i++)
        {
            var (whole, small) = photos[i];
            var hung = _hung.GetValueOrDefault(whole.Key);
            // The spare ranks stop a photo at the limit from switching back and forth. At index
            // 43, one in full size stays full, while a small one stays small until its index is
            // below 40.
            var source = i < MostFullPhotos || (i < MostFullPhotos + SpareFullPhotos && hung?.Source.Key == whole.Key) ? whole : small;
            if (hung?.Source.Key != source.Key)
            {
                // The new entry isn't loaded, so OnFrame looks for the other size; until it comes,
                // the frame keeps the old picture.
                _hung[whole.Key] = new Hung(source) { Picture = hung?.Picture };
            }
        }
    }

    private static Material CropToFrame(Texture texture)
    {
        // Above 1 the sides are cut, below 1 top and bottom. A 4:3 photo gives 0.75: the middle
        // three quarters of its height show, from offset 0.125.
        float wide = (float)texture.Width / texture.Height / FrameAspect;
        var part = wide > 1f ? new Vector2(1f / wide, 1f) : new Vector2(1f, wide);
        return new Material("framed photo") { Texture = texture, TextureScale = part, TextureOffset = (Vector2.One - part) / 2f };
    }

    private sealed class Hung(PictureSource source)
    {
        public PictureSource Source => source;

        public Material? Picture { get; set; }

        public bool IsLoaded { get; set; }
    }
}
