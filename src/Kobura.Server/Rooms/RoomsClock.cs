/*
 * Calls rooms.Tick ten times in each batch interval, every 5 ms with the default of 50, so that a
 * room skipped while locked gets another turn soon; an error is logged and doesn't end the loop.
 */
namespace Kobura.Server.Rooms;

internal sealed class RoomsClock(IRooms rooms, RoomsOptions options, ILogger<RoomsClock> log) : BackgroundService
{
    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        using var timer = new PeriodicTimer(options.BatchInterval / 10);
        while (await timer.WaitForNextTickAsync(stoppingToken))
        {
            try
            {
                rooms.Tick();
            }
            catch (Exception e)
            {
                log.LogError(e, "A tick of the rooms failed");
            }
        }
    }
}
