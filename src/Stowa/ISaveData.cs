namespace Stowa;

/// <summary>Marks the one record that holds everything an application saves.</summary>
public interface ISaveData;
