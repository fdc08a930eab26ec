namespace Kobura.Bench;

/// <summary>Measures one topic. Each class that implements it is found automatically.</summary>
public interface ITopic
{
    IEnumerable<Row> Measure();
}
