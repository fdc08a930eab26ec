/*
 * Lets the player aim at the cubes of the CubeGround and put up or remove them. Each frame OnFrame
 * sends a ray from the pointer, or from the middle of the picture with a gamepad, and Meet returns
 * the cube it hits and the free place before that. The sight marks whichever of the two the next
 * press would change. The cube in hand lives in BuilderMemory, so it outlasts the screen; 0 there
 * means removing.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Audio;

namespace Kobura.Game.Builder;

[Screen("cubes")]
public sealed partial class CubeScreen : BuildScreen
{
    private const float ReachMetres = 24f;

    // A longer press of the right button only turns the view.
    private const float MostClickSeconds = 0.3f;

    private const float MostClickMoveUnits = 8f;

    /// <summary>
    /// Added to the turn that Put works out from the camera.
    /// </summary>
    private int _quarterTurns;

    private Vector2 _pressPoint;
    private double _pressTime;

    /// <summary>
    /// Switching it off keeps a kind in hand and falls back to kind 1 only from 0; switching it on
    /// overwrites the kind.
    /// </summary>
    public bool TakesAway
    {
        get => Chosen == 0;
        set => Chosen = value ? (byte)0 : Math.Max(Chosen, (byte)1);
    }

    private byte Chosen
    {
        get => World.Get<BuilderMemory>().CubeInHand;
        set => World.Get<BuilderMemory>().CubeInHand = value;
    }

    private CubeGround? Ground => World.First<CubeGround>();

    protected override void OnShown()
    {
        base.OnShown();
        Engagements.Own?.Begin(BuilderScreen.Arranging with { Ends = Close });
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        Engagements.Own?.End(BuilderScreen.Arranging);
    }

    protected override void OnFrame(float seconds)
    {
        if (Ground is not { } ground || World.Input.WasPressed("Build"))
        {
            Close();
            return;
        }

        _count.Text = $"{ground.Cubes.Count} of {CubeGrid.MostCubes} cubes";
        _kept.Text = World.First<LandKeeper>()?.SyncState ?? "";
        _turning.Visible = CubeKind.Of(Chosen)?.Front is not null;
        var input = World.Input;
        bool isPad = input.UsesGamepad;
        // With a gamepad the player may build only while no panel has the focus, as the same
        // buttons serve both. With a mouse the pointer must be neither over the interface nor
        // held.
        bool isFree = isPad ? Interface.FocusedHud is null : !input.IsPointerTaken && !input.HoldsPointer;
        _howTo.Visible = !isPad || isFree;
        // If the player may not build now, both stay null, which also hides the mark.
        var (cube, before) = isFree && _sight.Ray(isPad ? Interface.Size / 2f : input.Pointer) is var (from, way) ? ground.Meet(from, way, ReachMetres) : default;
        _sight.CubeMiddle = (Chosen == 0 ? cube : before) is { } number ? ground.MiddleOf(number) : null;
        if (input.WasPressed(PointerButton.Right))
        {
            (_pressPoint, _pressTime) = (input.Pointer, World.Time.RealNow);
        }

        bool presses = isPad ? input.WasPressed(Key.PadRightShoulder) : input.WasPressed(PointerButton.Left);
        // With 0 in hand the main button removes. With a cube in hand it builds, so removing moves
        // to the left shoulder or to a short, nearly still right click, judged on release.
        bool takes = Chosen == 0 ? presses
            : isPad ? input.WasPressed(Key.PadLeftShoulder)
            : input.WasReleased(PointerButton.Right) && World.Time.RealNow - _pressTime < MostClickSeconds && Vector2.Distance(input.Pointer, _pressPoint) < MostClickMoveUnits;
        if (takes && cube is { } old)
        {
            ground.Set(old, 0);
            AudioManagerArchive.Instance.playAudioClick3();
        }
        else if (Chosen > 0 && before is { } free && presses)
        {
            Put(ground, free);
        }
        else if (presses && isFree && cube is null && before is null)
        {
            Interface.Notice("Cubes stand on the big meadow. Go nearer");
        }
    }

    /// <summary>
    /// Refuses a place that a body fills and a land that is full; only then does the cube go to the
    /// ground.
    /// </summary>
    private void Put(CubeGround ground, int place)
    {
        var middle = ground.MiddleOf(place);
        if (World.All<CharacterBody>().Any(b => !b.IsPassable && Overlaps(b, middle)))
        {
            Interface.Notice("Somebody stands there");
            return;
        }

        if (ground.Cubes.Count >= CubeGrid.MostCubes)
        {
            Interface.Notice($"A land has at most {CubeGrid.MostCubes} cubes", Roles.Failure);
            return;
        }

        // The remainder keeps the sum within the two turn bits: 3 + 2 gives 1.
        ground.Set(place, CubeKind.Of(Chosen)!.Turned((QuarterTurnToCamera(middle) + _quarterTurns) % 4));
        AudioManagerArchive.Instance.playAudioClick();
    }

    /// <summary>
    /// Counts quarters from +Z towards +X: a camera at +Z gives 0, at +X 1, at -X -1 + 4 = 3.
    /// Without a camera the way is zero and the result 0.
    /// </summary>
    private static int QuarterTurnToCamera(Vector3 middle)
    {
        var way = (UIOptions.Instance.mainCamera1?.Transform.Position ?? middle) - middle;
        return ((int)MathF.Round(MathF.Atan2(way.X, way.Z) / (MathF.PI / 2f)) + 4) % 4;
    }

    private static bool Overlaps(CharacterBody who, Vector3 middle)
    {
        // Half the width of a cube in metres.
        const float Half = 0.5f;
        var away = Vector3.Abs(who.Transform.Position - middle);
        float foot = who.Transform.Position.Y - middle.Y;
        // Treats the body as a square of its radius. The 0.05 lets a cube go in right under
        // someone's feet: standing on its top means foot = 0.5, which is not below 0.45.
        return away.X < Half + who.Radius && away.Z < Half + who.Radius && foot < Half - 0.05f && foot + who.Height > -Half;
    }
}
