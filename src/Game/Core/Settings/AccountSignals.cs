namespace TobHelper;

/// <summary>The player wants to keep a copy of the farm in an account.</summary>
public readonly record struct ShowSaveProgressPopupSignal;

/// <summary>The player wants the account to be deleted, and shall first read what that means.</summary>
public readonly record struct ShowAccountDeleteInfoPopupSignal;
