using Kobura.Game.Multiplayer;

namespace Kobura.Game.Builder;

// In a room the things of who opened it stand here. Who comes later asks the master for them, one piece after the other, so that
// neither side ever has to send, read or show everything at once.
public sealed partial class BuildingGround
{
    private const float Patience = 3f;

    // What others changed since a piece was asked for is newer than that piece.
    private readonly HashSet<string> _heard = [];

    private long _room;
    private int _piece = PlacedThings.Pieces;
    private float _waits;

    /// <summary>False as long as somebody else's things stand here.</summary>
    private bool _isHome = true;

    private bool IsAwaited(string id) => PlacedThings.PieceOf(id) >= _piece;

    /// <summary>A piece of the document for one who came late.</summary>
    internal void Hear(int piece, PlacedThings things)
    {
        if (piece != _piece)
        {
            return;
        }

        foreach (var thing in things.Where(t => PlacedThings.PieceOf(t.Id) == piece && !_heard.Contains(t.Id)))
        {
            Things.Put(thing with { Form = thing.Form with { Place = Inside(thing.Form.Place) } });
            _waiting.Enqueue(thing.Id);
        }

        Version++;
        Ask(piece + 1);
    }

    private void NoteHeard(string id)
    {
        if (IsAwaited(id))
        {
            _heard.Add(id);
        }
    }

    private void MeetRoom(float seconds)
    {
        long room = Client?.Room?.Seat ?? 0;
        if (room != _room)
        {
            _room = room;
            Enter();
        }

        // The master may be on the way here still, or have left.
        _waits += seconds;
        if (_piece < PlacedThings.Pieces && _waits > Patience)
        {
            Ask(_piece);
        }
    }

    private void Enter()
    {
        if (_room != 0 && !Client!.IsMaster)
        {
            Save();
            _isHome = false;
            Take(new PlacedThings());
            _heard.Clear();
            Ask(0);
        }
        else if (!_isHome)
        {
            (_isHome, _piece) = (true, PlacedThings.Pieces);
            Load();
        }
    }

    private void Ask(int piece)
    {
        // Who became the master meanwhile has nobody left to ask.
        _piece = Client is { IsMaster: false } ? piece : PlacedThings.Pieces;
        _waits = 0f;
        if (_piece < PlacedThings.Pieces)
        {
            World.Do(new AskForThings(_piece));
        }
        else
        {
            _heard.Clear();
        }
    }
}
