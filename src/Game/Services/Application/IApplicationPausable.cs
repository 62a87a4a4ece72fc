namespace Dova.ApplicationPause;

/// <summary>Hears when the game stands still because nobody can see it, and when it goes on.</summary>
public interface IApplicationPausable
{
    void OnApplicationPause(bool isPaused);
}
