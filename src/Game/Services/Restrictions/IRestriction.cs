using Dova.Engine;

namespace Dova.Restrictions;

/// <summary>One condition as plain data. A gate is a list of them and is open when all pass.</summary>
[NamedInJson]
public interface IRestriction;
