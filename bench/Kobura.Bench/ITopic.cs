namespace Kobura.Bench;

/// <summary>Measures one topic. Each class that implements it is found and run by itself.</summary>
public interface ITopic
{
    IEnumerable<Row> Measure();
}
