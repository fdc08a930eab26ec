/*
 * Runs a round in which a player chips cells off a sugar plate, loses on chipping a cell of the
 * shape and wins when no other cell is left. Begin lays the player's plate and lends the camera
 * and the tool. From then on, Play stores the aimed cell and its reach, and Strike, called by the
 * tool, acts on what Play stored. Tell sends the shape and the chipped cells, and Show applies
 * such a state to a plate kept for its sender.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Minigames;

public sealed class Honeycombs : GameRound
{
    private const float HitMetres = 0.75f;

    private const float ReachMetres = 2.2f;

    [Listed(Order = 2)]
    private static readonly PartyGame Rules = new(
        2, "Sugar honeycombs", "star", "Chip away all the pale cells, but leave the shape whole.", 600f, DoStats.SUGAR_CANDY, static () => new Honeycombs())
    {
        CheerSeconds = 5f,
    };

    /// <summary>
    /// Keyed by player number. Show adds an entry at a player's first message, and RemoveThingsOf
    /// takes it out together with its plate.
    /// </summary>
    private readonly Dictionary<int, SugarPlate> _others = [];
    private SugarPlate? _plate;
    private bool _isFar;
    private GameTool _tool = null!;

    public override string Hint => _plate is null ? "" : $"{_plate.CellsToChip} left";

    protected internal override Vector3 StartOf(int place) => PlateOf(place) - (Transform.Forward * 2.9f);

    protected override void Build() { }

    protected override void Begin(SceneObject player, int place)
    {
        // The shape is drawn for this player alone, so Tell sends it at once and the others can
        // see the whole plate before the first chip.
        _plate = Lay(OwnThings, place, SugarPlate.Draw(World.Random));
        Tell();
        Lend(new FromAbove());
        Lend(_tool = new GameTool("PICK_AXE", "Hold to chip away", _ => Strike()));
    }

    protected override void Play(SceneObject player, float seconds)
    {
        // The aimed cell stays fixed during a swing, unless the button was pressed in this very
        // frame.
        if (_tool.IsSwinging && !World.Input.WasPressed("Strike"))
        {
            return;
        }

        // Only null falls back to the tool's aim. A pointer beside all cells gives -1, which isn't
        // null, so nothing is aimed at.
        int chosen = CellUnderPointer(_plate!) ?? _plate!.Nearest(_tool.Aim, HitMetres);
        _isFar = chosen >= 0 && Vector3.Distance(_plate!.PlaceOf(chosen), player.Transform.Position) > ReachMetres;
        _plate!.AimedCell = chosen;

        _tool.NeedsNewPress = _plate.IsOfShape(chosen);
    }

    protected override void RemoveThingsOf(int player)
    {
        if (_others.Remove(player, out var plate))
        {
            plate.Object.Destroy();
        }
    }

    internal void Show(Doer by, int shape, long chipped)
    {
        int number = by.Player?.Number ?? 0;
        if (!Has(number))
        {
            return;
        }

        // The shape matters only when the plate is first laid. Later calls change just the chipped
        // cells.
        if (!_others.TryGetValue(number, out var plate))
        {
            _others[number] = plate = Lay(Object, PlaceOf(number), shape);
        }

        plate.Show(chipped);
    }

    private Vector3 PlateOf(int place) => Transform.Point(Spread(place) + new Vector3(place / SpreadPlaces * 2f, 0.02f, 0f));

    /// <summary>Below 0 if the pointer is beside all cells; null if the player can't aim with it.</summary>
    private int? CellUnderPointer(SugarPlate plate)
    {
        var (input, size) = (World.Input, World.Interface.Size);
        if (input.HoldsPointer || input.IsPointerTaken || input.UsesGamepad || UIOptions.Instance.mainCamera1?.Object.Get<Camera>() is not { } eye)
        {
            return null;
        }

        var (from, way) = eye.Ray(input.PointerInView, size.X / size.Y);
        float down = plate.Transform.Position.Y + SugarPlate.Thickness - from.Y;
        // Follows the ray down to the top of the plate. With the eye 3 m above it and way.Y at
        // -0.6, that is -3 / -0.6 = 5 m along the ray. A level or rising ray never gets there,
        // hence -1.
        return way.Y < 0f ? plate.Nearest(from + (way * (down / way.Y)), SugarPlate.CellRadius * 1.12f) : -1;
    }

    private SugarPlate Lay(SceneObject below, int place, int shape)
    {
        var plate = below.AddChild("Plate");
        plate.Transform.Position = PlateOf(place) + new Vector3(0f, 0.06f, 0f);
        return plate.Add(new SugarPlate(shape));
    }

    private void Tell() => World.Do(new ShowPlate(Start, _plate!.Shape, _plate.Chipped));

    private void Strike()
    {
        if (Player is null || _isFar || _plate is not { AimedCell: >= 0 } plate)
        {
            if (Player is not null && _isFar)
            {
                World.Interface.Notice("Too far away: go closer to that cell");
            }

            return;
        }

        PartySounds.Play("PickAxeCracking");
        // Tell comes before the result, so that the others also get the chip that ends the round.
        bool isShape = plate.Chip(plate.AimedCell);
        Tell();
        if (isShape)
        {
            Lose("The shape is broken");
        }
        else if (plate.CellsToChip == 0)
        {
            Win();
        }
    }

    /// <summary>A steep camera that shows the whole shape, with little of it hidden by the avatar.</summary>
    private sealed class FromAbove : Component
    {
        private const float SlopeDegrees = 46f;

        protected override void OnWake() => Look(SlopeDegrees);

        protected override void OnDestroy() => Look(FollowCamera.UsualPitchDegrees);

        private void Look(float slope)
        {
            if (World.First<FollowCamera>() is { } view)
            {
                view.PitchBehindDegrees = slope;
                view.LookAhead();
            }
        }
    }
}
