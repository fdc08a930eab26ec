/*
 * Settles which seat a guest gets, on both the host's and the guest's side. On the host's side
 * AskForSeat shows a list and calls back with the chosen saddle, or with the nearest one when time
 * runs out. On the guest's side AwaitSeat remembers the host until TakeOfferedSeat or the timeout
 * leads to Sit, which mounts through Rider. OnFrame runs both timers.
 */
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
    /// <summary>
    /// The guest waits three seconds longer than the host may choose, so an offer made at the last
    /// moment can still arrive.
    /// </summary>
    private const float ChoiceSeconds = 10f, GuestWaitSeconds = 13f;

    private const float BoardingMetres = 14f;

    private Avatar? _host;
    private ActionRow? _firstRow;
    private Action? _takeNearest;
    private float _secondsUntilSeated, _secondsUntilChosen;

    internal void AskForSeat(Carrier on, SceneObject guest, Action<Saddle> chosen)
    {
        // Seat 0 is left out because its rider steers.
        var seats = on.Saddles.Where(static s => s.Number > 0).ToArray();
        var free = seats.Where(static s => s.Seat.IsFree).ToArray();
        // With one free seat the callback runs at once, and with none it doesn't run at all; no
        // list appears in either case.
        if (free.Length <= 1)
        {
            Array.ForEach(free, chosen);
            return;
        }

        // An earlier guest, for whom no seat has been chosen yet, takes the nearest one.
        _takeNearest?.Invoke();
        // Taken seats are listed too, with a lock, and Choose refuses them.
        var rows = seats.Select(seat => new ActionRow($"Seat {seat.Number}", () => Choose(seat), seat.Seat.IsFree ? "sit" : "lock")).ToArray();
        (_firstRow, _secondsUntilChosen) = (rows[0], ChoiceSeconds);
        _takeNearest = () =>
        {
            if (!on.IsDestroyed && !guest.IsDestroyed && on.NearestFreeSeat(guest) is { } seat)
            {
                chosen(seat);
            }
        };
        ActionMenu.Instance.ShowList("Choose a seat for your guest", () => rows);

        void Choose(Saddle seat)
        {
            // The seat may have been taken while the list was open. The list and its timer go on,
            // so another seat can be chosen.
            if (seat.IsDestroyed || !seat.Seat.IsFree)
            {
                Tell("This seat is taken");
                return;
            }

            // Comes before the callback, as it clears _takeNearest; otherwise the timer would seat
            // the same guest a second time.
            EndChoice();
            chosen(seat);
        }
    }

    internal void AwaitSeat(Avatar host)
    {
        (_host, _secondsUntilSeated) = (host, GuestWaitSeconds);
        // With no free seat Sit reports the result at once. With exactly one, the guest waits
        // silently, because the host has nothing to choose.
        switch (RidingAlong.CarrierOf(host)?.Saddles.Count(static s => s.Number > 0 && s.Seat.IsFree))
        {
            case null or 0:
                Sit(null);
                break;
            case > 1:
                Tell($"\"{host.Name}\" chooses your seat");
                break;
        }
    }

    internal void TakeOfferedSeat(Avatar host, int number)
    {
        // Sit clears _host, so late or repeated offers are ignored, as are those from anyone but
        // the awaited host.
        if (host == _host)
        {
            // A number that is taken, unknown or not above zero becomes null, and Sit then looks
            // for the nearest free seat.
            Sit(RidingAlong.CarrierOf(host)?.Saddles.FirstOrDefault(s => s.Number == number && number > 0 && s.Seat.IsFree));
        }
    }

    protected override void OnFrame(float seconds)
    {
        // Both timers keep falling below zero when idle; only the null checks beside them decide
        // whether they matter.
        _secondsUntilSeated -= seconds;
        if (_host is not null && _secondsUntilSeated < 0f)
        {
            Sit(null);
        }

        _secondsUntilChosen -= seconds;
        if (_takeNearest is { } nearest && _secondsUntilChosen < 0f)
        {
            EndChoice();
            nearest();
        }
    }

    private void Sit(Saddle? seat)
    {
        // Looked up before _host is cleared, since the nearest seat is searched on the host's
        // carrier.
        var ride = _host is { IsDestroyed: false } host ? RidingAlong.CarrierOf(host) : null;
        _host = null;
        seat ??= ride?.NearestFreeSeat(Object);
        if (seat is null)
        {
            Tell("There is no free seat");
        }
        else if (Vector3.Distance(seat.Transform.Position, Transform.Position) > BoardingMetres)
        {
            Tell("You are too far away from each other");
        }
        else
        {
            Object.Get<Rider>()!.GetOn(seat);
        }
    }

    /// <summary>Closes the list, unless the player has opened another one.</summary>
    private void EndChoice()
    {
        if (_firstRow is not null && ActionMenu.Instance.Bar.List.Entries.FirstOrDefault() == _firstRow)
        {
            ActionMenu.Instance.CloseList();
        }

        (_firstRow, _takeNearest) = (null, null);
    }
}
