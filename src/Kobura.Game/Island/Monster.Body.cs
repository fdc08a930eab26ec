/*
 * Holds the visible side of a monster: the sign and life bar above it, the bandages it loses and
 * its fall. OnWake calls BuildSign once, and OnLateFrame then runs ShowSign and ShowUnwrapped.
 * Hits and received states both end in Unwrap, which records lost bandages in _unwrappedBits, and
 * Do calls Fall when the monster dies.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Island;

public sealed partial class Monster
{
    private const float SignHeight = 1.5f, BarWidth = 0.7f;

    private const float UnwrappedScale = 0.62f;

    /// <summary>The index is the bit in the network state.</summary>
    private static readonly string[] WrappedBones = ["Head", "Front1Left", "Front1Right"];

    /// <summary>Indices of the wrapped bones. The left arm is twice as likely.</summary>
    private static readonly int[] RandomWraps = [0, 1, 1, 2];

    private TextLabel _sign = null!;
    private SceneObject _bar = null!;
    private Transform _filled = null!;
    /// <summary>
    /// The values last written on the sign. They start at zero, and a shown monster has a level
    /// above 0, so the first comparison always writes the sign.
    /// </summary>
    private (long Left, long Most, int Level) _signState;

    /// <summary>
    /// Bits 0, 1 and 2 follow WrappedBones: 5 means that the head and right arm are bare. Sent to
    /// other games as byte 2 of the state.
    /// </summary>
    private byte _unwrappedBits;

    private void BuildSign()
    {
        _sign = Object.AddChild("Sign", new Vector3(0f, SignHeight, 0f)).Add<TextLabel>(static l => l.LetterMetres = 0.12f);
        _bar = Object.AddChild("Bar", new Vector3(0f, SignHeight - 0.22f, 0f));
        _bar.AddChild("Empty")
            .Add<MeshRenderer>(static r => (r.Mesh, r.Material, r.CastsShadow) = (MonsterBar.Mesh, MonsterBar.Empty, false)).Transform.LocalScale = new Vector3(
            BarWidth + 0.04f, 0.09f, 0.01f);
        _filled = _bar.AddChild("Full").Add<MeshRenderer>(static r => (r.Mesh, r.Material, r.CastsShadow) = (MonsterBar.Mesh, MonsterBar.Full, false)).Transform;
        _bar.ActiveSelf = false;
    }

    private void ShowSign()
    {
        bool isShown = Level > 0 && !IsBeaten;
        _bar.ActiveSelf = isShown;
        if (!isShown)
        {
            _sign.Text = "";
            return;
        }

        if (UIOptions.Exists && UIOptions.Instance.mainCamera1 is { } camera)
        {
            _bar.Transform.Rotation = camera.Transform.Rotation;
        }

        if (_signState != (Life.Left, Life.Most, Level))
        {
            _signState = (Life.Left, Life.Most, Level);
            _sign.Text = string.Create(
                CultureInfo.CurrentCulture,
                $"{TranslationManager.SignText(AllStaticMemberVariable.BUILD_VW ? "Wicked Mummy" : "Zombie")}  {Level}\n{Life.Left:n0}/{Life.Most:n0}");
            // The bar shrinks towards its left end. With 25 of 100 left, the width is 0.175 and
            // the centre moves to -0.2625, so the left end stays at -0.35. The least width of
            // 0.001 avoids a scale of zero.
            float part = Life.Left / (float)Life.Most;
            (_filled.LocalScale, _filled.LocalPosition) = (new Vector3(BarWidth * MathF.Max(part, 0.001f), 0.06f, 0.012f), new Vector3((part - 1f) * BarWidth / 2f, 0f, -0.004f));
        }
    }

    private void Unwrap(Random random) => Unwrap(RandomWraps[random.Next(RandomWraps.Length)], isSeen: true);

    private void Unwrap(int part, bool isSeen)
    {
        // A part comes off once, so a hit that draws a bare part again changes nothing.
        if ((_unwrappedBits & (1 << part)) != 0)
        {
            return;
        }

        _unwrappedBits |= (byte)(1 << part);
        var bone = Object.Get<Skeleton>()![WrappedBones[part]]!;
        if (isSeen)
        {
            var roll = World.Spawn("VW_MONSTERS/DETACHABLES/MUMMY_DETACHABLE", bone.Position, Transform.Rotation);
            roll.Add<BoxCollider>(static c => (c.Size, c.BlocksPaths) = (new Vector3(0.2f), false));
            // Throws the roll up at 3 m/s and backwards at 1.5, with up to half a metre per second
            // of random drift on each ground axis.
            roll.Add<RigidBody>(b => (b.Mass, b.Velocity) = (0.3f,
                new Vector3(World.Random.NextSingle() - 0.5f, 3f, World.Random.NextSingle() - 0.5f) + (Transform.Forward * -1.5f)));
            roll.Add<Combat.ShrinksAway>(static s => s.LifeSeconds = 12f);
        }
    }

    /// <summary>Must run in every frame, since animations reset the size of the bones.</summary>
    private void ShowUnwrapped()
    {
        for (int part = 0; part < WrappedBones.Length; part++)
        {
            if ((_unwrappedBits & (1 << part)) != 0)
            {
                Object.Get<Skeleton>()![WrappedBones[part]]!.LocalScale = new Vector3(UnwrappedScale);
            }
        }
    }

    /// <summary>
    /// Do runs this once, as it ignores further acts after Die.
    /// </summary>
    private void Fall()
    {
        Object.Tag = "";
        Object.Get<CharacterBody>()!.BlocksPaths = false;
        _legs.Destination = null;
        World.Spawn("Splatter Items/STAR_SPLATTER", Transform.Position + (Transform.Up * 0.6f)).Destroy(3f);
        World.Spawn("Splatter Items/CONFETTI_SMALL", Transform.Position + (Transform.Up * 0.4f));
        // False while a game handles the first state it receives. A player who joins beside a
        // fallen monster thus gets no sound, loot or counted kill.
        if (_hasState)
        {
            AudioManagerArchive.Instance.PlayAt(MonsterSounds.Beaten, Transform.Position);
            MonsterLoot.Leave(World, Transform.Position, Level);
            QuessaStatistics.Instance.postStat(DoStats.KILL);
            Avatar.Own(World)?.Object.Get<Game.Island.Swordplay>()?.Cheer();
        }
    }
}
