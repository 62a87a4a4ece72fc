namespace Dova.Remote;

/// <summary>A value that comes from outside, as it came.</summary>
public interface IRemoteDataSource<out T>
{
    T DataSource { get; }
}
