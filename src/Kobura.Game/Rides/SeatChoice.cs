using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Rides;

/// <summary>Lets a host choose a guest's seat. Without a choice in time, the guest takes the nearest one.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class SeatChoice : AvatarPart
{
    private const float ForChoice = 10f, MostSeconds = 13f;

    private const float Reach = 14f;

    private Avatar? _host;
    private ActionRow? _offered;
    private Action? _nearest;
    private float _untilSeated, _untilChosen;

    /// <param name="chosen">Called with a free seat, if there is one.</param>
    internal void Ask(Carrier on, SceneObject guest, Action<Saddle> chosen)
    {
        var seats = on.Saddles.Where(static s => s.Number > 0).ToArray();
        var free = seats.Where(static s => s.Seat.IsFree).ToArray();
        if (free.Length <= 1)
        {
            Array.ForEach(free, chosen);
            return;
        }

        // An earlier guest doesn't wait any longer.
        _nearest?.Invoke();
        var rows = seats.Select(seat => new ActionRow($"Seat {seat.Number}", () => Choose(seat), seat.Seat.IsFree ? "sit" : "lock")).ToArray();
        (_offered, _untilChosen) = (rows[0], ForChoice);
        _nearest = () =>
        {
            if (!on.IsDestroyed && !guest.IsDestroyed && on.Free(guest) is { } seat)
            {
                chosen(seat);
            }
        };
        ActionMenu.Instance.ShowList("Choose a seat for your guest", () => rows);

        void Choose(Saddle seat)
        {
            if (seat.IsDestroyed || !seat.Seat.IsFree)
            {
                Tell("This seat is taken");
                return;
            }

            Withdraw();
            chosen(seat);
        }
    }

    internal void Await(Avatar host)
    {
        (_host, _untilSeated) = (host, MostSeconds);
        switch (RidingAlong.Of(host)?.Saddles.Count(static s => s.Number > 0 && s.Seat.IsFree))
        {
            case null or 0:
                Sit(null);
                break;
            case > 1:
                Tell($"\"{host.Name}\" chooses your seat");
                break;
        }
    }

    internal void Take(Avatar host, int number)
    {
        if (host == _host)
        {
            Sit(RidingAlong.Of(host)?.Saddles.FirstOrDefault(s => s.Number == number && number > 0 && s.Seat.IsFree));
        }
    }

    protected override void OnFrame(float seconds)
    {
        _untilSeated -= seconds;
        if (_host is not null && _untilSeated < 0f)
        {
            Sit(null);
        }

        _untilChosen -= seconds;
        if (_nearest is { } nearest && _untilChosen < 0f)
        {
            Withdraw();
            nearest();
        }
    }

    private void Sit(Saddle? seat)
    {
        var ride = _host is { IsDestroyed: false } host ? RidingAlong.Of(host) : null;
        _host = null;
        seat ??= ride?.Free(Object);
        if (seat is null)
        {
            Tell("There is no free seat");
        }
        else if (Vector3.Distance(seat.Transform.Position, Transform.Position) > Reach)
        {
            Tell("You are too far away from each other");
        }
        else
        {
            Object.Get<Rider>()!.GetOn(seat);
        }
    }

    /// <summary>Closes the list, unless the player has opened another one.</summary>
    private void Withdraw()
    {
        if (_offered is not null && ActionMenu.Instance.Bar.List.Entries.FirstOrDefault() == _offered)
        {
            ActionMenu.Instance.CloseList();
        }

        (_offered, _nearest) = (null, null);
    }
}
