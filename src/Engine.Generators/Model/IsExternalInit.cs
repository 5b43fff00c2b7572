namespace System.Runtime.CompilerServices;

/// <summary>Required by records, since the framework for which generators are compiled lacks it.</summary>
internal static class IsExternalInit;
