namespace Kobura.Bench.Rooms;

/// <param name="Seen">Updates of others that all players together got each second.</param>
/// <param name="PlayersCores">What the players take on the same machine: where they lack it, latencies say little.</param>
/// <param name="Latencies">Milliseconds from sending an update until another player had it, sorted.</param>
internal sealed record LoadResult(double Seen, double Cores, double PlayersCores, double Megabytes, double[] Latencies)
{
    public double Percentile(int percent) => Latencies[(Latencies.Length - 1) * percent / 100];
}
