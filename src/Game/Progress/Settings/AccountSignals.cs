namespace TobHelper;

/// <summary>The player wants to keep a copy of the farm in an account.</summary>
public readonly record struct ShowSaveProgressPopupSignal;

/// <summary>The player wants to delete the account, and is first told what that means.</summary>
public readonly record struct ShowAccountDeleteInfoPopupSignal;
