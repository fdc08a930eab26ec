/*
 * Films an avatar as a strip of small pictures in one JPEG, and picks the part of such a strip to
 * show at a given moment. Take makes the pictures one by one and Put copies them side by side.
 * PartOf recognises a strip by its proportions and works out the present picture from the
 * painter's clock, so nothing has to be stored for each avatar.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Accounts;

/// <summary>A player's moving picture: a strip of small pictures side by side, shown one after the other.</summary>
internal static class MovingPicture
{
    private const int FrameCount = ListedPlayer.AnimationFrames;

    private const int FramePixels = 160;

    private const int JpegQuality = 80;

    // Faster flashing can cause seizures.
    private const float FrameSeconds = 0.17f;

    [Listed]
    private static readonly SettingsRows Setting = new("Picture", static page => page.AddSwitch(
        "Moving pictures of players", page.Keeper.Config.avatarAnimation,
        on => page.Keeper.Change(c => c.avatarAnimation = on), "In lists and chats, of those who filmed their avatar"));

    /// <summary>
    /// Gives the part to draw as shares of the texture, from 0 to 1. A picture that is no strip is
    /// shown whole; a strip stays at its first picture if there is no save yet or the setting is
    /// off.
    /// </summary>
    public static Rect PartOf(Texture texture, Painter painter)
    {
        // Lists scale textures, so only the proportions show whether this is a strip.
        if (MathF.Round((float)texture.Width / texture.Height) != FrameCount)
        {
            return new Rect(0f, 0f, 1f, 1f);
        }

        int frame = 0;
        if (SaveGame.Exists && SaveGame.Instance.newJSON.jsonConfig.avatarAnimation)
        {
            // One second is 5.9 steps of 0.17, so step 5 is shown; the remainder starts the strip
            // again after its last picture.
            frame = (int)(painter.Now / FrameSeconds) % FrameCount;
            painter.ChangeAt(painter.Now + FrameSeconds);
        }

        return new Rect((float)frame / FrameCount, 0f, 1f / FrameCount, 1f);
    }

    /// <param name="done">Receives a JPEG file, or null after a failure.</param>
    public static IEnumerable<Wait> Take(Person avatar, Portrait.Framing framing, Transform? from, Action<byte[]?> done)
    {
        var strip = new Picture(FrameCount * FramePixels, FramePixels);
        double begin = avatar.World.Time.RealNow;
        for (int i = 0; i < FrameCount; i++)
        {
            Picture? taken = null;
            yield return Wait.Run(Portrait.Take(avatar, framing with { Width = FramePixels, Height = FramePixels }, p => taken = p, from));
            // A single failure ends the whole film, so done never gets a strip with gaps.
            if (taken is null)
            {
                done(null);
                yield break;
            }

            Put(taken, strip, i);
            int next = i + 1;
            // Counted from the beginning and not from the last picture, so time spent on taking
            // one doesn't add up. The fourth is due 0.51 seconds after the start.
            yield return Wait.Until(() => avatar.World.Time.RealNow >= begin + (next * FrameSeconds));
        }

        done(PictureFiles.EncodeJpeg(strip, JpegQuality));
    }

    private static void Put(Picture one, Picture strip, int place)
    {
        for (int y = 0; y < FramePixels; y++)
        {
            // Copies one row of 160 pixels with 4 bytes each. A row of the strip holds FrameCount
            // such pieces, so row y of a picture starts y * FrameCount + place pieces into the
            // strip.
            one.Pixels.AsSpan(y * FramePixels * 4, FramePixels * 4).CopyTo(strip.Pixels.AsSpan(((y * FrameCount) + place) * FramePixels * 4));
        }
    }
}
