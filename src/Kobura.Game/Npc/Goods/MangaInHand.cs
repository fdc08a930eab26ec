/*
 * Lets the player hold and read a manga, taken from a shelf or from the ground. Take begins an
 * engagement whose routine, PickUp, puts the manga into the hand; Use then starts Read. Reading to
 * the end and dropping both end the engagement, and PutDown tells them apart by whether _manga is
 * still set.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

[PartOf(Home.OwnAvatar)]
public sealed class MangaInHand : AvatarPart, IInHands
{
    public const string Template = "Generic Items/GENERIC_MANGA";

    private const float ReachSeconds = 1.2f;

    private const float PageSeconds = 2.5f;

    private static readonly Engagement Kind = new("holds a manga", Bars.Hand, Bars.Hand);

    private static readonly (string, string)[]
        ClosedKeys = [("Strike", "Read it"), ("MenuDROP", "Drop it")],
        OpenKeys = [("MenuDROP", "Drop it")];

    private SceneObject? _manga;
    private Routine? _doing;
    private bool _isOpen;

    /// <summary>
    /// Stays 0 while the player is still reaching, because _manga is set only at the end of PickUp.
    /// </summary>
    int IInHands.Rank => _manga is null ? 0 : 15;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => _isOpen ? OpenKeys : ClosedKeys;

    private Animator Arms => Object.Get<Animator>()!;

    /// <param name="found">The manga on the ground; null for one from a shelf.</param>
    public void Take(Litter? found) => Engagements.Begin(Kind with { Begins = () => _doing = StartRoutine(PickUp(found)), Ends = PutDown });

    void IInHands.Use()
    {
        if (!_isOpen)
        {
            _isOpen = true;
            _doing = StartRoutine(Read());
        }
    }

    void IInHands.PutDown() => Engagements.End(Kind);

    private IEnumerable<Wait> PickUp(Litter? found)
    {
        if (found is null)
        {
            Arms.Play("take", PersonController.ArmsLayer, blend: 0.3f);
            yield return Wait.Seconds(ReachSeconds);
            AudioManagerArchive.Instance.PlayAt("audioPickUpObject", Transform.Position);
            Arms.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.4f);
        }
        else
        {
            // A manga from the ground has to be cleared away first; the one from a shelf only
            // needs the arm movement above.
            yield return Wait.Run(Handling.Clear(Object, found));
        }

        // If the routine is stopped before this step, _manga stays null and PutDown leaves nothing
        // on the ground.
        _manga = Handling.Hold(Object, Template);
    }

    private IEnumerable<Wait> Read()
    {
        // Two pages of 2.5 seconds make 5 seconds of reading.
        for (int page = 0; page < 2; page++)
        {
            Arms.Play(GoodsKind.Find("manga").Movement, PersonController.ArmsLayer, blend: 0.3f);
            yield return Wait.Seconds(PageSeconds);
        }

        _manga?.Destroy();
        // Has to be null before the engagement ends, or PutDown would drop the manga that has just
        // been used up.
        _manga = null;
        World.Interface.Notice("Read to the end! Somebody else can have the manga now");
        Engagements.End(Kind);
    }

    private void PutDown()
    {
        _doing?.Stop();
        _isOpen = false;
        Arms.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.4f);
        if (_manga is not null)
        {
            _manga.Destroy();
            _manga = null;
            // Goes through a deed with a new number, so that the piece can be the same one in all
            // games of the room.
            World.Do(new DropLitter(Litter.NewId(World), Litter.Kinds.IndexOf(Template), Surroundings.OnGround(Object, Transform.Position + (Transform.Right * 0.35f)), ""));
        }
    }
}
