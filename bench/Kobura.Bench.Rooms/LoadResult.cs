namespace Kobura.Bench.Rooms;

/// <param name="Seen">Updates that all players together received each second.</param>
/// <param name="PlayersCores">Processor cores that the simulated players keep busy. If they and the server leave no core idle,
/// the latencies say little.</param>
/// <param name="Latencies">Milliseconds from sending an update until another player had it, sorted.</param>
internal sealed record LoadResult(double Seen, double Cores, double PlayersCores, double Megabytes, double[] Latencies)
{
    public double Percentile(int percent) => Latencies[(Latencies.Length - 1) * percent / 100];
}
