/*
 * Checks that a slow listener still gets the latest state and doesn't hold up other rooms. Ann is
 * a connected client, while the visitors made by Deaf join directly through IRooms, with callbacks
 * that let a test hold up their reading or hearing. Each test waits until its listener is stuck,
 * checks what happens meanwhile, and then releases it.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Rooms;

public sealed class SlowReaderTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    [Fact]
    public async Task A_slow_client_still_gets_the_last_position_of_an_object()
    {
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        string version = Guid.NewGuid().ToString();
        var (isRead, heard) = (new TaskCompletionSource(), new ConcurrentQueue<float>());
        var ann = await rooms.Enter("Ann", version);
        // The first batch with an entry is recorded and then left unfinished until isRead is set,
        // which makes Ben a client that has stopped reading.
        var ben = Deaf.Visitor(4_000_002, reads: batch =>
        {
            foreach (var entry in StateBatch.Read(batch))
            {
                heard.Enqueue(ObjectState.Read(entry.State).Position.X);
            }

            return heard.IsEmpty ? Task.CompletedTask : isRead.Task;
        });
        await ann.Ask(nameof(IRoomsHub.Create), Requests.Request("Room"));
        Assert.Equal((RoomRefusal.None, RoomRefusal.None), (all.EnterLobby(ben, version), all.Join(ben, "Room", "", false)));
        int ball = ObjectIds.Of(1, 1);
        Assert.Equal(RoomRefusal.None, await ann.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ball, 1, "ball", [], At(0f))));
        await Move(1f);
        await Until(() => heard.Contains(1f));
        await Move(2f);
        // Nothing signals that a batch was held back, so the test gives position 2 some time to
        // arrive wrongly.
        await Task.Delay(300);
        Assert.DoesNotContain(2f, heard);
        isRead.SetResult();
        await Until(() => heard.Contains(2f));

        Task Move(float x)
        {
            var batch = new StateBatch();
            batch.Add(ball, 0, At(x));
            return ann.Send(nameof(IRoomsHub.SendStates), batch.Take(0));
        }

        static byte[] At(float x) => new ObjectState(new Vector3(x, 0f, 0f), Quaternion.Identity).ToBytes();
    }

    [Fact]
    public async Task A_busy_room_doesnt_delay_another_one()
    {
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        string version = Guid.NewGuid().ToString();
        int told = 0;
        using ManualResetEventSlim isBusy = new(), isOver = new();
        var ann = await rooms.Enter("Ann", version);
        // Blocks the thread that delivers the call, not just a task, so Ben holds up his room
        // until isOver is set.
        var ben = Deaf.Visitor(4_000_003, hears: notice =>
        {
            if (notice == nameof(IRoomsClient.Called))
            {
                isBusy.Set();
                isOver.Wait();
            }
        });
        var carl = Deaf.Visitor(4_000_004, reads: _ => Task.FromResult(Interlocked.Increment(ref told)));
        await ann.Ask(nameof(IRoomsHub.Create), Requests.Request("Busy room"));
        Assert.Equal((RoomRefusal.None, RoomRefusal.None), (all.EnterLobby(ben, version), all.Join(ben, "Busy room", "", false)));
        Assert.Equal((RoomRefusal.None, RoomRefusal.None), (all.EnterLobby(carl, version), all.Create(carl, Requests.Request("Quiet room"))));
        // Not awaited yet: the reply may depend on Ben's handler, which returns only after isOver
        // is set below.
        var call = ann.Ask(nameof(IRoomsHub.Call), CallTarget.All.Code, 0, "wave", Array.Empty<byte>(), false);
        try
        {
            await Until(() => isBusy.IsSet);
            int before = told;
            // At least three more reads must reach Carl while Ben is still stuck; subtracting the
            // earlier count leaves out those from before.
            await Until(() => told > before + 2);
        }
        finally
        {
            // Runs even when a wait above fails, or the blocked thread would stay stuck.
            isOver.Set();
        }

        Assert.Equal(RoomRefusal.None, await call);
    }

    private static async Task Until(Func<bool> holds)
    {
        for (int i = 0; i < 500 && !holds(); i++)
        {
            await Task.Delay(20);
        }

        Assert.True(holds());
    }
}
