"""Compiles content/tables and content/texts into "zelkin", "GameTable.bytes" and "l10n". See content/README.md."""
